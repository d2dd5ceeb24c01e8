#pragma once
#include "localworld/backend/LocalBackend.h"

/// How a call of the web interface is answered: from its request to the answer's data.
struct LocalHandler {
  enum class Kind { Login, Reads, Changes };  // a login has no caller yet; a change is saved
  const char* path;
  Kind kind;
  Json (*answer)(LocalCall&);
};
const LocalHandler* FindLocalCall(const std::string& path);

/// What a combined request, also one that comes with a login, asks to know of a player.
Json CombinedInfo(const LocalBackend& backend, const LocalPlayer& player, const Json& wanted);

/// `own`: with what others may not see.
Json AccountInfo(const LocalPlayer& player, bool own);

// LocalAccounts.cpp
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

// LocalData.cpp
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

// LocalItems.cpp
Json GetUserInventory(LocalCall&);
Json GetCatalogItems(LocalCall&);
Json ValidateGooglePlayPurchase(LocalCall&);
Json ValidateIOSReceipt(LocalCall&);

// functions/Functions.cpp
Json ExecuteCloudScript(LocalCall&);
Json ExecuteFunction(LocalCall&);
