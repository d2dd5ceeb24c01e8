#include "game/backend/PlayfabService.h"

#include "engine/base/Codec.h"
#include "engine/device/App.h"
#include "engine/device/Device.h"
#include "engine/device/Prefs.h"
#include "game/backend/PlayFabAnswers.h"
#include "game/backend/PlayFabRetry.h"
#include "game/base/GameConfig.h"
#include "game/contracts/OnlineServiceFactory.h"

namespace {
constexpr int invalidSessionTicket = 1100, deviceAlreadyClaimed = 1118;
constexpr const char* linkDevice = "/Client/LinkAndroidDeviceID";

/// Gives an id made from the device's id, which can't be computed back. It is stored, so that it never changes.
std::string StoredCustomPlayerId() {
  std::string id = Prefs().GetText("PlayerID");
  if (!id.empty()) return id;
  std::string digits = ToHex(Md5("VornhelmPlayer" + DeviceId()));
  for (size_t i = 0; i < digits.size(); i += 2) id += (i ? "-" : "") + digits.substr(i, 2);
  Prefs().Set("PlayerID", id);
  return id;
}

/// Whether a login has the player's id and the token for functions. Without them most calls would fail, or belong to nobody.
bool IsWhole(const Json& login) {
  return !TextOf(login["PlayFabId"]).empty() && !TextOf(login["EntityToken"]["EntityToken"]).empty();
}
}  // namespace

void PlayfabService::Initialize() {
  m_playerInfo = {};
  m_client.settings.log = GameConfig::ENABLE_PLAYFAB_HTTP_LOGS == 1;
  m_client.settings.address = GameConfig::BACKEND_ADDRESS;
  if (!GameConfig::TITLE_ID.empty()) m_client.settings.titleId = GameConfig::TITLE_ID;
  m_customPlayerId = App().Argument("-id:");
  if (!m_customPlayerId.empty()) LogInfo("Player ID : {}", m_customPlayerId);
  if (m_customPlayerId.empty()) m_customPlayerId = StoredCustomPlayerId() + GameConfig::CUSTOM_ID;
  LogInfo("<color=green>[PlayfabService] Initialized with titleId: {}</color>", m_client.settings.titleId);
}

bool PlayfabService::IsAnothers(const PlayFabCall& call) const {
  return call.credential != Credential::None && call.path != linkDevice && m_client.playerId() != m_playFabId;
}

Task<PlayFabResult> PlayfabService::Send(std::string operation, PlayFabCall call, Json request, bool mayRepeat) {
  double end = Time().real + call.maxSeconds;
  std::string player = m_playFabId;
  for (bool isRenewed = false;; isRenewed = true) {
    if (IsAnothers(call))  // after the next start the right player is logged in
      co_return PlayFabResult{.Error =
                                  PlayFabError{.Error = invalidSessionTicket, .ErrorMessage = "another player has logged in"}};
    PlayFabClient::Sender send = m_client.Prepare(call, request, end);
    if (call.path == linkDevice)  // if the game has begun anew meanwhile, the device stays with whoever plays on it
      send = [this, send, sender = m_client.playerId()] {
        return m_client.playerId() == sender ? send()
                                             : DoneTask(PlayFabResult{.Error = PlayFabError{.Error = deviceAlreadyClaimed}});
      };
    PlayFabResult result = co_await (mayRepeat ? RunRetryingAsync(*this, operation, send, end) : send());
    bool isRefused = result.Error && call.credential != Credential::None && IsSessionRefused(OutcomeOf(result).error);
    if (isRenewed || !isRefused) co_return result;
    if (m_renewing.Done()) m_renewing = LogInAnew(end);  // all calls that fail with the old session share one new login
    bool isSamePlayer = co_await m_renewing;
    if (!isSamePlayer || m_playFabId != player) co_return result;
  }
}

Task<bool> PlayfabService::RenewSession() {
  if (m_renewing.Done()) m_renewing = LogInAnew(Time().real + longestWait / 2);  // leaves time for the request itself
  return m_renewing;
}

Task<bool> PlayfabService::LogInAnew(double end) {
  PlayFabClient login;
  login.settings = m_client.settings;
  Json request = Json::Object({{"AndroidDevice", DeviceModel()}, {"CreateAccount", false}});
  try {
    request.Set("AndroidDeviceId", DeviceId());
  } catch (const std::exception&) {
    co_return false;
  }
  PlayFabCall call{"/Client/LoginWithAndroidDeviceID", Credential::None};
  PlayFabResult session = co_await RunRetryingAsync(*this, "RenewSession", login.Prepare(call, std::move(request), end), end);
  bool isSamePlayer = login.playerId() == m_playFabId && m_client.playerId() == m_playFabId;
  if (!session.Result || !IsWhole(*session.Result) || !isSamePlayer) co_return false;
  m_client.ContinueAs(login);
  OnlineServiceHelper::SessionRenewed()(TextOf((*session.Result)["SessionTicket"]));
  co_return true;
}

Task<PlayFabResult> PlayfabService::Run(std::string operation, PlayFabCall call, Json request) {
  PlayFabResult result = co_await Send(operation, call, std::move(request), true);
  if (result.Failed() && !IsAnothers(call)) {
    std::string reason = result.Error ? result.Error->Report() : "Request failed but there's no error returned from the server";
    LogWrite({call.failure, {}, fmt::format("[PlayfabService - {}] - {}", operation, reason)});
  }
  co_return result;
}

Task<OnlineAnswer<std::string>> PlayfabService::ClientAuthenticate() {
  std::string deviceId;
  try {
    deviceId = DeviceId();
  } catch (const std::exception& failure) {  // with another id the player would get a new account
    LogError("This device's id can't be read: {}", failure.what());
    co_return {};
  }
  Json request = Json::Object({{"AndroidDevice", DeviceModel()},
                               {"AndroidDeviceId", deviceId},
                               {"CreateAccount", true},
                               {"InfoRequestParameters", OnlyAccountInfo()}});
  Task<PlayFabResult> run = Run("ClientAuthenticate", {"/Client/LoginWithAndroidDeviceID", Credential::None}, std::move(request));
  PlayFabResult login = co_await run;
  if (login.Result && !IsWhole(*login.Result)) {
    LogError("[PlayfabService - ClientAuthenticate] - The backend doesn't say who has logged in");
    co_return {};
  }
  if (login.Result) ReadLogin(*login.Result);
  co_return AnswerOf<std::string>(login, "SessionTicket");
}

void PlayfabService::ReadLogin(const Json& login) {
  const Json& account = login["InfoResultPayload"]["AccountInfo"];
  m_playFabId = TextOf(login["PlayFabId"]);
  m_entity = login["EntityToken"]["Entity"];
  m_playerInfo.PlayerId = m_playFabId;
  m_playerInfo.DisplayName = TextOf(account["TitleInfo"]["DisplayName"]);
  m_playerInfo.Email = TextOf(account["PrivateInfo"]["Email"]);
}

Task<OnlineAnswer<std::optional<OnlinePlayerInfo>>> PlayfabService::ClientGetUserAccountInfo(std::string displayName) {
  Json request = Json::Object({{"TitleDisplayName", displayName}});
  PlayFabResult found = co_await Run("ClientGetUserAccountInfo", {"/Client/GetAccountInfo"}, std::move(request));
  OnlineAnswer<std::optional<OnlinePlayerInfo>> answer{OutcomeOf(found)};
  if (answer.error == OnlineServiceErrorCode::AccountNotFound) co_return Succeeded(std::optional<OnlinePlayerInfo>());
  if (!found.Result) co_return answer;
  answer.result = PlayerOf((*found.Result)["AccountInfo"]);
  if (answer.result->PlayerId.empty()) co_return {{.message = "The backend doesn't say who has that name"}};
  co_return answer;
}

Task<OnlineOutcome> PlayfabService::ClientUpdateProfileLanguage(std::string language) {
  if (m_playFabId.empty())
    return DoneTask(OnlineOutcome{.message = "ClientUpdateProfileLanguage - player not yet authenticated"});
  Json entity = Json::Object({{"Id", m_playFabId}, {"Type", "master_player_account"}});
  Json request = Json::Object({{"Entity", std::move(entity)}, {"Language", language}});
  PlayFabCall call{"/Profile/SetProfileLanguage", Credential::EntityToken};
  return OutcomeOf(*this, Run("ClientUpdateProfileLanguage", call, std::move(request)));
}

Task<OnlineOutcome> PlayfabService::ClientUpdateAvatarUrl(std::string avatarUrl) {
  if (avatarUrl.empty()) return DoneTask(OnlineOutcome{.message = "ClientUpdateAvatarUrl - empty avatar url"});
  Json request = Json::Object({{"ImageUrl", avatarUrl}});
  return OutcomeOf(*this, Run("ClientUpdateAvatarUrl", {"/Client/UpdateAvatarUrl"}, std::move(request)));
}

Task<OnlineOutcome> PlayfabService::WritePlayerEvent(std::string eventName, Json body) {
  Json request = Json::Object({{"EventName", eventName}, {"Body", body}, {"Timestamp", Clock().Now().Text()}});
  PlayFabResult written =
      co_await Run("WritePlayerEvent", {.path = "/Client/WritePlayerEvent", .failure = LogLevel::Error}, std::move(request));
  if (written.Result) LogInfo("[PlayfabService - WritePlayerEvent] - logged player event successfully");
  co_return OutcomeOf(written);
}
