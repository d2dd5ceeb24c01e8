#pragma once
// The game's only view of its hosted backend.
//
//   auto answer = co_await online->GetTitleNews();
//   if (answer) Show(answer.result);
#include <stdexcept>

#include "engine/base/Json.h"
#include "engine/base/Task.h"
#include "game/contracts/OnlineData.h"
#include "game/contracts/OnlinePurchases.h"

/// The backend's own error numbers: one without a name here passes through unchanged.
enum class OnlineServiceErrorCode {
  Success = 0,
  Unknown = 1,
  InvalidParams = 1000,
  AccountNotFound = 1001,
  AccountBanned = 1002,
  InvalidUsernameOrPassword = 1003,
  InvalidTitleId = 1004,
  InvalidEmailAddress = 1005,
  EmailAddressNotAvailable = 1006,
  InvalidUsername = 1007,
  InvalidPassword = 1008,
  UsernameNotAvailable = 1009,
  AccountAlreadyLinked = 1011,
  InvalidEmailOrPassword = 1142,
  RequestViewConstraintParamsNotAllowed = 1303,
  NoContactEmailAddressFound = 1325,
};
ENUM(OnlineServiceErrorCode, Success, Unknown, InvalidParams, AccountNotFound, AccountBanned, InvalidUsernameOrPassword,
     InvalidTitleId, InvalidEmailAddress, EmailAddressNotAvailable, InvalidUsername, InvalidPassword, UsernameNotAvailable,
     AccountAlreadyLinked, InvalidEmailOrPassword, RequestViewConstraintParamsNotAllowed, NoContactEmailAddressFound)

/// The backend no longer takes the session of the last login: only a new login helps.
bool IsSessionRefused(OnlineServiceErrorCode error);

/// The receipt has been redeemed before, by whomever.
bool IsReceiptUsed(OnlineServiceErrorCode error);

/// What a call came to.
struct OnlineOutcome {
  OnlineServiceErrorCode error = OnlineServiceErrorCode::Unknown;
  std::string message = {};  // of a failure, for the log; may be empty
  explicit operator bool() const { return error == OnlineServiceErrorCode::Success; }
};

/// The same with a result, which is an empty one after a failure.
template <class T> struct OnlineAnswer : OnlineOutcome {
  T result{};
  /// False when a part was missing or unreadable: what it lacks isn't known, so nobody keeps it in place of something whole.
  bool isWhole = true;
};

template <class T> OnlineAnswer<T> Succeeded(T result) { return {{OnlineServiceErrorCode::Success}, std::move(result)}; }

/// A typed function has failed.
struct OnlineServiceException : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// Every call ends exactly once, on the main thread; failures are answers. Calls whose caller has ended go on.
class IOnlineService : public Owner {
 public:
  /// The logged-in player, as far as the login told.
  virtual OnlinePlayerInfo& PlayerInfo() = 0;
  /// Takes over the settings, also again after they have changed.
  virtual void Initialize() = 0;

  /// Logs this device in; a new one gets a new account. Gives the session ticket, a credential.
  virtual Task<OnlineAnswer<std::string>> ClientAuthenticate() = 0;
  /// Logs the same player in anew, for servers that refuse the ticket: see SessionRenewed(). False when that can't be. Calls do
  /// so by themselves.
  virtual Task<bool> RenewSession() { return DoneTask(false); }
  virtual Task<OnlineOutcome> ClientUpdateProfileLanguage(std::string language) = 0;
  virtual Task<OnlineOutcome> ClientUpdateAvatarUrl(std::string avatarUrl) = 0;
  /// Success without a result: nobody has that display name.
  virtual Task<OnlineAnswer<std::optional<OnlinePlayerInfo>>> ClientGetUserAccountInfo(std::string displayName) = 0;
  virtual Task<OnlineOutcome> WritePlayerEvent(std::string eventName, Json body) = 0;

  virtual Task<OnlineAnswer<GetPlayerCombinedInfoResultData>> GetPlayerCombinedInfo(
      std::string playerId, GetPlayerCombinedInfoRequestParams parameters) = 0;
  /// Of the logged-in player, whatever the id.
  virtual Task<OnlineAnswer<GetUserInventoryResponse>> ClientGetUserInventory(std::string playerId) = 0;
  virtual Task<OnlineAnswer<GetItemDefinitionsResponse>> GetItemCatalog(std::string version) = 0;
  virtual Task<OnlineOutcome> ClientUpdateUserData(std::map<std::string, std::string> data) = 0;
  /// Whether a function or a receipt may have changed what the player has since its data were last asked for.
  bool HasChangedSince() const { return m_hasChangedSince; }
  virtual Task<OnlineAnswer<GetUserDataResponse>> ClientGetUserData(std::vector<std::string> keys) = 0;
  virtual Task<OnlineAnswer<GetUserDataResponse>> ClientGetUserReadOnlyData(std::vector<std::string> keys) = 0;
  virtual Task<OnlineAnswer<std::vector<StatisticsData>>> ClientGetPlayerStatistics(std::vector<std::string> names) = 0;
  virtual Task<OnlineAnswer<std::map<std::string, std::string>>> GetTitleData(std::vector<std::string> keys) = 0;
  virtual Task<OnlineAnswer<std::vector<TitleNewsItem>>> GetTitleNews() = 0;

  using Leaderboard = std::vector<LeaderboardEntry>;
  virtual Task<OnlineAnswer<Leaderboard>> GetLeaderboard(std::string statisticName, int startPos, int maxResults) = 0;
  /// The logged-in player stands in its middle.
  virtual Task<OnlineAnswer<Leaderboard>> GetPersonalLeaderboard(std::string statisticName, int maxResults) = 0;
  virtual Task<OnlineAnswer<Leaderboard>> GetFriendLeaderboard(std::string statisticName, int maxResults) = 0;

  /// Runs a function of the backend that changes the player's state; the result is what it returned, or null.
  virtual Task<OnlineAnswer<Json>> ExecuteScript(std::string scriptName, Json args) = 0;
  /// Likewise a typed function. One whose parameter has a "Claim" can't happen twice, and is repeated like all other calls.
  virtual Task<OnlineAnswer<Json>> RunFunction(std::string functionName, Json parameter) = 0;
  virtual Task<OnlineAnswer<ValidateGooglePlayPurchaseResult>> ValidateGooglePlayPurchase(
      ValidateGooglePlayPurchaseRequest request) = 0;
  virtual Task<OnlineAnswer<ValidateIOSReceiptResult>> ValidateIOSReceipt(ValidateIOSReceiptRequest request) = 0;

  virtual Task<OnlineOutcome> LinkGooglePlayAccount(std::string serverAuthCode) = 0;
  /// Takes the device over from the account that it belonged to.
  virtual Task<OnlineOutcome> LinkDeviceID(std::string deviceName, std::string deviceID) = 0;
  virtual Task<OnlineOutcome> UnlinkDeviceID(std::string deviceID) = 0;
  virtual Task<OnlineOutcome> AddUsernamePassword(std::string username, std::string email, std::string pwd) = 0;
  virtual Task<OnlineOutcome> LoginWithEmail(std::string email, std::string pwd) = 0;
  virtual Task<OnlineOutcome> SendAccountRecoveryEmail(std::string emailAddr) = 0;

  /// Runs a typed function of the backend, once: fails with OnlineServiceException.
  template <class TResult, class TParam> Task<TResult> ExecuteFunction(std::string functionName, TParam parameter) {
    OnlineAnswer<Json> answer = co_await RunFunction(std::move(functionName), WriteJson(parameter, {.enumNames = true}));
    if (!answer) throw OnlineServiceException(answer.message);
    if (answer.result.IsNull()) throw OnlineServiceException("The function returned nothing");
    TResult result{};
    if (Findings wrong = ReadJson(answer.result, result); !wrong.Empty()) throw OnlineServiceException(wrong.Text());
    co_return result;
  }

 protected:
  bool m_hasChangedSince = false;
};
