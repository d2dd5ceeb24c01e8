#pragma once
#include "localworld/backend/LocalBackend.h"

/// A function that answers a call of the web interface. It takes the request, and returns the answer's data.
struct LocalHandler {
  enum class Kind { Login, Reads, Changes };  // a login has no player yet; after a change the player is saved
  const char* path;
  Kind kind;
  Json (*answer)(LocalCall&);
};
const LocalHandler* FindLocalCall(const std::string& path);

/// What a combined request asks to know of a player. A login can contain one, too.
Json CombinedInfo(const LocalBackend& backend, const LocalPlayer& player, const Json& wanted);

/// With `own` it includes what others may not see.
Json AccountInfo(const LocalPlayer& player, bool own);

// These are in LocalAccounts.cpp.
Json LoginWithAndroidDeviceID(LocalCall&);
Json LoginWithEmailAddress(LocalCall&);
Json RegisterPlayFabUser(LocalCall&);
Json GetAccountInfo(LocalCall&);
Json AddUsernamePassword(LocalCall&);
Json SendAccountRecoveryEmail(LocalCall&);
Json LinkAndroidDeviceID(LocalCall&);
Json UnlinkAndroidDeviceID(LocalCall&);
Json LinkGoogleAccount(LocalCall&);
Json UpdateAvatarUrl(LocalCall&);
Json SetProfileLanguage(LocalCall&);

// These are in LocalData.cpp.
Json GetPlayerCombinedInfo(LocalCall&);
Json GetUserData(LocalCall&);
Json GetUserReadOnlyData(LocalCall&);
Json UpdateUserData(LocalCall&);
Json GetPlayerStatistics(LocalCall&);
Json GetTitleData(LocalCall&);
Json GetTitleNews(LocalCall&);
Json GetLeaderboard(LocalCall&);
Json GetLeaderboardAroundPlayer(LocalCall&);
Json GetFriendLeaderboard(LocalCall&);
Json WritePlayerEvent(LocalCall&);

// These are in LocalItems.cpp.
Json GetUserInventory(LocalCall&);
Json GetCatalogItems(LocalCall&);
Json ValidateGooglePlayPurchase(LocalCall&);
Json ValidateIOSReceipt(LocalCall&);

// These are in functions/Functions.cpp.
Json ExecuteCloudScript(LocalCall&);
Json ExecuteFunction(LocalCall&);
