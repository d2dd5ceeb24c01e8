#pragma once
#include "game/backend/PlayFabClient.h"
#include "game/contracts/IOnlineService.h"

/// The client of the hosted backend. Calls are repeated if a failure may be temporary. RunFunction() only does this if the
/// request has a claim.
class PlayfabService : public IOnlineService {
 public:
  OnlinePlayerInfo& PlayerInfo() override { return m_playerInfo; }
  void Initialize() override;

  Task<OnlineAnswer<std::string>> ClientAuthenticate() override;
  Task<bool> RenewSession() override;
  Task<OnlineOutcome> ClientUpdateProfileLanguage(std::string language) override;
  Task<OnlineOutcome> ClientUpdateAvatarUrl(std::string avatarUrl) override;
  Task<OnlineAnswer<std::optional<OnlinePlayerInfo>>> ClientGetUserAccountInfo(std::string displayName) override;
  Task<OnlineOutcome> WritePlayerEvent(std::string eventName, Json body) override;

  Task<OnlineAnswer<GetPlayerCombinedInfoResultData>> GetPlayerCombinedInfo(
      std::string playerId, GetPlayerCombinedInfoRequestParams parameters) override;
  Task<OnlineAnswer<GetUserInventoryResponse>> ClientGetUserInventory(std::string playerId) override;
  Task<OnlineAnswer<GetItemDefinitionsResponse>> GetItemCatalog(std::string version) override;
  Task<OnlineOutcome> ClientUpdateUserData(std::map<std::string, std::string> data) override;
  Task<OnlineAnswer<GetUserDataResponse>> ClientGetUserData(std::vector<std::string> keys) override;
  Task<OnlineAnswer<GetUserDataResponse>> ClientGetUserReadOnlyData(std::vector<std::string> keys) override;
  Task<OnlineAnswer<std::vector<StatisticsData>>> ClientGetPlayerStatistics(std::vector<std::string> names) override;
  Task<OnlineAnswer<std::map<std::string, std::string>>> GetTitleData(std::vector<std::string> keys) override;
  Task<OnlineAnswer<std::vector<TitleNewsItem>>> GetTitleNews() override;
  Task<OnlineAnswer<Leaderboard>> GetLeaderboard(std::string statisticName, int startPos, int maxResults) override;
  Task<OnlineAnswer<Leaderboard>> GetPersonalLeaderboard(std::string statisticName, int maxResults) override;
  Task<OnlineAnswer<Leaderboard>> GetFriendLeaderboard(std::string statisticName, int maxResults) override;

  Task<OnlineAnswer<Json>> ExecuteScript(std::string scriptName, Json args) override;
  Task<OnlineAnswer<Json>> RunFunction(std::string functionName, Json parameter) override;
  Task<OnlineAnswer<ValidateGooglePlayPurchaseResult>> ValidateGooglePlayPurchase(
      ValidateGooglePlayPurchaseRequest request) override;
  Task<OnlineAnswer<ValidateIOSReceiptResult>> ValidateIOSReceipt(ValidateIOSReceiptRequest request) override;
  Task<OnlineOutcome> LinkGooglePlayAccount(std::string serverAuthCode) override;
  Task<OnlineOutcome> LinkDeviceID(std::string deviceName, std::string deviceID) override;
  Task<OnlineOutcome> UnlinkDeviceID(std::string deviceID) override;
  Task<OnlineOutcome> AddUsernamePassword(std::string username, std::string email, std::string pwd) override;
  /// From then on calls belong to this account, but PlayerInfo() still gives the player of the last login with the device.
  Task<OnlineOutcome> LoginWithEmail(std::string email, std::string pwd) override;
  Task<OnlineOutcome> SendAccountRecoveryEmail(std::string emailAddr) override;
  Task<OnlineAnswer<OnlinePlayerInfo>> RegisterUser(std::string userName, std::string password, std::string displayName);

  /// The id with which this device logs in, unless the game gives one. It is made once, and stored.
  const std::string& customPlayerId() const { return m_customPlayerId; }

 private:
  /// Sends a call, and repeats it if needed. `operation` is its name in the log.
  Task<PlayFabResult> Run(std::string operation, PlayFabCall call, Json request = Json::Object());
  /// Sends a call for the present player. If the session has ended, this logs in again once.
  Task<PlayFabResult> Send(std::string operation, PlayFabCall call, Json request, bool mayRepeat);
  /// Waits for a call that may change what the player has.
  Task<PlayFabResult> Change(Task<PlayFabResult> call);
  /// Whether somebody else has logged in with an e-mail address. Then only the device can be linked, as all other calls are still
  /// meant for the player before.
  bool IsAnothers(const PlayFabCall& call) const;
  Task<bool> LogInAnew(double end);
  void ReadLogin(const Json& login);
  /// What a login fetches together with the session.
  static Json OnlyAccountInfo();

  PlayFabClient m_client;
  OnlinePlayerInfo m_playerInfo;
  std::string m_customPlayerId;
  std::string m_playFabId;  // empty before the first login
  Json m_entity;            // the player for whom the backend runs functions
  Task<bool> m_renewing = DoneTask(false);
};
