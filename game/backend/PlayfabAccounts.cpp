// Calls for accounts that aren't bound to one device: e-mail address, password and linked devices.
#include <algorithm>

#include "game/backend/PlayFabAnswers.h"
#include "game/backend/PlayfabService.h"

namespace {
/// Changes something that can only be done once. If an attempt's answer was lost, the next one fails with one of the errors in
/// `doneBefore`, which then means success.
Task<OnlineOutcome> ChangeOnce(Owner&, Task<PlayFabResult> run, std::vector<int> doneBefore) {
  PlayFabResult result = co_await run;
  OnlineOutcome outcome = OutcomeOf(result);
  if (result.Error && result.Error->AfterLostAnswer && std::ranges::count(doneBefore, result.Error->Error) > 0)
    outcome = {.error = OnlineServiceErrorCode::Success};
  co_return outcome;
}
}  // namespace

Json PlayfabService::OnlyAccountInfo() {
  GetPlayerCombinedInfoRequestParams parameters;
  parameters.GetUserAccountInfo = true;
  return WriteJson(parameters, {.leaveNullsOut = true});
}

Task<OnlineOutcome> PlayfabService::LinkGooglePlayAccount(std::string serverAuthCode) {
  Json request = Json::Object({{"ServerAuthCode", serverAuthCode}});
  PlayFabResult result = co_await Run("LinkGooglePlayAccount", {"/Client/LinkGoogleAccount"}, std::move(request));
  if (result.Error) LogError("Error linking Google account. Code: {}", result.Error->Name());
  co_return OutcomeOf(result);
}

Task<OnlineOutcome> PlayfabService::LinkDeviceID(std::string deviceName, std::string deviceID) {
  Json request = Json::Object({{"AndroidDevice", deviceName}, {"AndroidDeviceId", deviceID}, {"ForceLink", true}});
  PlayFabResult result = co_await Run("LinkDeviceID", {"/Client/LinkAndroidDeviceID"}, std::move(request));
  if (result.Error) LogError("Error linking Device. Code: {}", result.Error->Name());
  if (result.Result) LogInfo("Success linking Device.");
  co_return OutcomeOf(result);
}

Task<OnlineOutcome> PlayfabService::UnlinkDeviceID(std::string deviceID) {
  constexpr int accountNotLinked = 1014, deviceNotLinked = 1120;
  Json request = Json::Object({{"AndroidDeviceId", deviceID}});
  Task<PlayFabResult> run = Run("UnlinkDeviceID", {"/Client/UnlinkAndroidDeviceID"}, std::move(request));
  OnlineOutcome outcome = co_await ChangeOnce(*this, run, {accountNotLinked, deviceNotLinked});
  if (outcome)
    LogInfo("Success Unlinking Device.");
  else if (run.Get().Error)
    LogError("Error Unlinking Device. Code: {}", run.Get().Error->Name());
  co_return outcome;
}

Task<OnlineOutcome> PlayfabService::AddUsernamePassword(std::string username, std::string email, std::string pwd) {
  Json request = Json::Object({{"Username", username}, {"Email", email}, {"Password", pwd}});
  Task<PlayFabResult> run = Run("AddUsernamePassword", {"/Client/AddUsernamePassword"}, std::move(request));
  return ChangeOnce(*this, std::move(run), {int(OnlineServiceErrorCode::AccountAlreadyLinked)});
}

Task<OnlineOutcome> PlayfabService::LoginWithEmail(std::string email, std::string pwd) {
  Json request = Json::Object({{"Email", email}, {"Password", pwd}, {"InfoRequestParameters", OnlyAccountInfo()}});
  return OutcomeOf(*this, Run("LoginWithEmail", {"/Client/LoginWithEmailAddress", Credential::None}, std::move(request)));
}

Task<OnlineOutcome> PlayfabService::SendAccountRecoveryEmail(std::string emailAddr) {
  Json request = Json::Object({{"Email", emailAddr}});
  PlayFabCall call{"/Client/SendAccountRecoveryEmail", Credential::None};
  return OutcomeOf(*this, Run("SendAccountRecoveryEmail", call, std::move(request)));
}

Task<OnlineAnswer<OnlinePlayerInfo>> PlayfabService::RegisterUser(std::string userName, std::string password,
                                                                  std::string displayName) {
  Json request = Json::Object(
      {{"DisplayName", displayName}, {"Username", userName}, {"Password", password}, {"RequireBothUsernameAndEmail", false}});
  PlayFabResult result = co_await Run("RegisterUser", {"/Client/RegisterPlayFabUser", Credential::None}, std::move(request));
  OnlineAnswer<OnlinePlayerInfo> answer{OutcomeOf(result)};
  if (!result.Result) co_return answer;
  answer.result.DisplayName = TextOf((*result.Result)["Username"]);
  answer.result.PlayerId = TextOf((*result.Result)["PlayFabId"]);
  co_return answer;
}
