#include "localworld/backend/LocalCalls.h"

#include "engine/base/Find.h"

const LocalHandler* FindLocalCall(const std::string& path) {
  using enum LocalHandler::Kind;
  static const std::vector<LocalHandler> calls = {
      {"/Client/LoginWithAndroidDeviceID", Login, LoginWithAndroidDeviceID},
      {"/Client/LoginWithEmailAddress", Login, LoginWithEmailAddress},
      {"/Client/RegisterPlayFabUser", Login, RegisterPlayFabUser},
      {"/Client/SendAccountRecoveryEmail", Login, SendAccountRecoveryEmail},
      {"/Client/GetAccountInfo", Reads, GetAccountInfo},
      {"/Client/AddUsernamePassword", Changes, AddUsernamePassword},
      {"/Client/LinkAndroidDeviceID", Changes, LinkAndroidDeviceID},
      {"/Client/UnlinkAndroidDeviceID", Changes, UnlinkAndroidDeviceID},
      {"/Client/LinkGoogleAccount", Changes, LinkGoogleAccount},
      {"/Client/UpdateAvatarUrl", Changes, UpdateAvatarUrl},
      {"/Profile/SetProfileLanguage", Changes, SetProfileLanguage},
      {"/Client/GetPlayerCombinedInfo", Reads, GetPlayerCombinedInfo},
      {"/Client/GetUserData", Reads, GetUserData},
      {"/Client/GetUserReadOnlyData", Reads, GetUserReadOnlyData},
      {"/Client/UpdateUserData", Changes, UpdateUserData},
      {"/Client/GetPlayerStatistics", Reads, GetPlayerStatistics},
      {"/Client/GetTitleData", Reads, GetTitleData},
      {"/Client/GetTitleNews", Reads, GetTitleNews},
      {"/Client/GetLeaderboard", Reads, GetLeaderboard},
      {"/Client/GetLeaderboardAroundPlayer", Reads, GetLeaderboardAroundPlayer},
      {"/Client/GetFriendLeaderboard", Reads, GetFriendLeaderboard},
      {"/Client/GetUserInventory", Reads, GetUserInventory},
      {"/Client/GetCatalogItems", Reads, GetCatalogItems},
      {"/Client/ValidateGooglePlayPurchase", Changes, ValidateGooglePlayPurchase},
      {"/Client/ValidateIOSReceipt", Changes, ValidateIOSReceipt},
      {"/Client/WritePlayerEvent", Reads, WritePlayerEvent},
      {"/Client/ExecuteCloudScript", Changes, ExecuteCloudScript},
      {"/CloudScript/ExecuteFunction", Changes, ExecuteFunction},
  };
  return FindIn(calls, path, [](const LocalHandler& handler) { return std::string_view(handler.path); });
}
