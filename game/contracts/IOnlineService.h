#pragma once
// Through this interface the game talks with its hosted backend:
//
//   auto answer = co_await online->GetTitleNews();
//   if (answer) Show(answer.result);
#include <stdexcept>

#include "engine/base/Json.h"
#include "engine/base/Task.h"
#include "game/contracts/OnlineData.h"
#include "game/contracts/OnlinePurchases.h"

/// The backend's own error numbers. There are more than those with a name here.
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

/// Whether the session of the last login has ended, so that a new login is needed.
bool IsSessionRefused(OnlineServiceErrorCode error);

/// Whether the receipt was already used, by this player or another one.
bool IsReceiptUsed(OnlineServiceErrorCode error);

/// Whether a call has succeeded.
struct OnlineOutcome {
  OnlineServiceErrorCode error = OnlineServiceErrorCode::Unknown;
  std::string message = {};  // the reason of a failure, for the log; may be empty
  explicit operator bool() const { return error == OnlineServiceErrorCode::Success; }
};

/// An outcome with a result. After a failure the result is empty.
template <class T> struct OnlineAnswer : OnlineOutcome {
  T result{};
  /// False if a part of the answer was missing or couldn't be read. Such a result must not replace a complete one.
  bool isWhole = true;
};

template <class T> OnlineAnswer<T> Succeeded(T result) { return {{OnlineServiceErrorCode::Success}, std::move(result)}; }

/// A function of the backend has failed.
struct OnlineServiceException : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// All tasks end on the main thread. They don't throw, as a failure is in their answer. If the caller has ended, the call goes
/// on.
class IOnlineService : public Owner {
 public:
  /// The player who is logged in. Some members may still be empty.
  virtual OnlinePlayerInfo& PlayerInfo() = 0;
  /// Reads the settings. Call this again when they have changed.
  virtual void Initialize() = 0;

  /// Logs in with this device. A device without an account gets one. Gives the session's ticket, which is a secret.
  virtual Task<OnlineAnswer<std::string>> ClientAuthenticate() = 0;
  /// Logs the same player in again, after another server has refused the ticket; SessionRenewed() sends the new one. False if it
  /// fails. The backend's own calls do this by themselves.
  virtual Task<bool> RenewSession() { return DoneTask(false); }
  virtual Task<OnlineOutcome> ClientUpdateProfileLanguage(std::string language) = 0;
  virtual Task<OnlineOutcome> ClientUpdateAvatarUrl(std::string avatarUrl) = 0;
  /// Success with an empty result means that nobody has this name.
  virtual Task<OnlineAnswer<std::optional<OnlinePlayerInfo>>> ClientGetUserAccountInfo(std::string displayName) = 0;
  virtual Task<OnlineOutcome> WritePlayerEvent(std::string eventName, Json body) = 0;

  virtual Task<OnlineAnswer<GetPlayerCombinedInfoResultData>> GetPlayerCombinedInfo(
      std::string playerId, GetPlayerCombinedInfoRequestParams parameters) = 0;
  /// Always gives the inventory of the player who is logged in; `playerId` isn't used.
  virtual Task<OnlineAnswer<GetUserInventoryResponse>> ClientGetUserInventory(std::string playerId) = 0;
  virtual Task<OnlineAnswer<GetItemDefinitionsResponse>> GetItemCatalog(std::string version) = 0;
  virtual Task<OnlineOutcome> ClientUpdateUserData(std::map<std::string, std::string> data) = 0;
  /// Whether a call may have changed what the player has since the player's data was last fetched.
  bool HasChangedSince() const { return m_hasChangedSince; }
  /// Whether such a call hasn't ended yet.
  bool IsChanging() const { return m_changes > 0; }
  virtual Task<OnlineAnswer<GetUserDataResponse>> ClientGetUserData(std::vector<std::string> keys) = 0;
  virtual Task<OnlineAnswer<GetUserDataResponse>> ClientGetUserReadOnlyData(std::vector<std::string> keys) = 0;
  virtual Task<OnlineAnswer<std::vector<StatisticsData>>> ClientGetPlayerStatistics(std::vector<std::string> names) = 0;
  virtual Task<OnlineAnswer<std::map<std::string, std::string>>> GetTitleData(std::vector<std::string> keys) = 0;
  virtual Task<OnlineAnswer<std::vector<TitleNewsItem>>> GetTitleNews() = 0;

  using Leaderboard = std::vector<LeaderboardEntry>;
  virtual Task<OnlineAnswer<Leaderboard>> GetLeaderboard(std::string statisticName, int startPos, int maxResults) = 0;
  /// Gives the places around the player who is logged in.
  virtual Task<OnlineAnswer<Leaderboard>> GetPersonalLeaderboard(std::string statisticName, int maxResults) = 0;
  virtual Task<OnlineAnswer<Leaderboard>> GetFriendLeaderboard(std::string statisticName, int maxResults) = 0;

  /// Runs a script of the backend, which may change the player's data. Gives what it returns, or null.
  virtual Task<OnlineAnswer<Json>> ExecuteScript(std::string scriptName, Json args) = 0;
  /// Runs a function of the backend, like ExecuteScript(). With a "Claim" in its parameter it happens only once, so the call is
  /// repeated if its answer is lost.
  virtual Task<OnlineAnswer<Json>> RunFunction(std::string functionName, Json parameter) = 0;
  virtual Task<OnlineAnswer<ValidateGooglePlayPurchaseResult>> ValidateGooglePlayPurchase(
      ValidateGooglePlayPurchaseRequest request) = 0;
  virtual Task<OnlineAnswer<ValidateIOSReceiptResult>> ValidateIOSReceipt(ValidateIOSReceiptRequest request) = 0;

  virtual Task<OnlineOutcome> LinkGooglePlayAccount(std::string serverAuthCode) = 0;
  /// Links the device to this account, and unlinks it from the one that had it.
  virtual Task<OnlineOutcome> LinkDeviceID(std::string deviceName, std::string deviceID) = 0;
  virtual Task<OnlineOutcome> UnlinkDeviceID(std::string deviceID) = 0;
  virtual Task<OnlineOutcome> AddUsernamePassword(std::string username, std::string email, std::string pwd) = 0;
  virtual Task<OnlineOutcome> LoginWithEmail(std::string email, std::string pwd) = 0;
  virtual Task<OnlineOutcome> SendAccountRecoveryEmail(std::string emailAddr) = 0;

  /// Runs a function of the backend, and throws OnlineServiceException if it fails.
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
  int m_changes = 0;  // the calls that may change what the player has, and haven't ended yet
};
