#pragma once

/// What blows leave in the log.
inline constexpr const char* echoes[] = {
    "ERROR_GameManagerState: OnEnter",
    "Backend request",
    "[PlayfabService",
    "[GameDataManager",
    "/api/",  // the matchmaker's
    "with matchmaker",
    "The matchmaker gave no usable answer",
    "Matchmaking server didn't respond",
    "MM server didn't respond",
    "the ticket isn't known",
    "the session isn't known",
    "Disconnected from social server",
    "doesn't answer the login",
    "there is no connection to the social server",
    "SocialClient disconnected due to CLIENT_TIMEOUT",
    "The match was found, but its battle never came",
    "RequestUtcTime()",
    "Error retrieving title catalog",
    "Failed uploading profile picture",
    "Error opening chest - Network error",
    "Error opening egg",
    "[OpenChestResult] - Error serializing",
    "GetAdReward",
    "[RewardedAdService]",
    "Error retrieving leader board",
    "Error retrieving hall of fame",
    "claiming register reward",
    "Starter request failed",
    "leaves a request unanswered",
    "The connection ends: the server doesn't answer",
    "ClientUpdateProfileLanguage failed",
    "isn't granted yet",  // the store brings the purchase again
    "Error leveling up monster",
    "Error evolving monster",
    "Error learning skill",
    "error recoloring skin",
    "Error purchasing",
    "can't be read",  // a spoilt answer, as the rest
    "bytes, ",
    "expected ",
    "we are not handling its class",
    "FunctionResult is null too",
    "result object is null",
    "asking a service failed",
    "ERROR: ",  // the matchmaker's, without a word
    "error parsing",
    "DeviceNotLinked",  // a request that arrived twice
    "Unlink Device error",
    "Error Unlinking Device",
    "not found in the config file",
    "The settings name no",
    "bad JSON",
    "last one stays",
    "last ones stay",
    "its last answer lacked",
    "with invalid ID",
    "A purchase may have been carried out",
    "Error creating ticket",
    "The settings can't be",  // a spoilt file, or a full disk
    "The setting ",
    "Cached title data is corrupt",
    "The title data can't be kept",
    "not found in title data",
    "Error found when reading shop data from cache",
    "Remote config file not found",
    "Remote manifest not found",
};
/// What any start may say.
inline constexpr const char* ordinary[] = {
    "Error processing inbox message",                                      // somebody has closed it unopened
    "being unlocked simultaneously",                                       // one of them lies ready
    "PendingChestNotifications is not in sync with pendingLocalNotifica",  // this device forgets them with the program
    "ReceiptAlreadyUsed",                                                  // the store brings again what has been granted
    "AccountNotFound",     // a name that nobody has, or an e-mail that nobody knows
    "Email is missing",    // somebody taps before there is one
    "GetPlayerProfile",    // of somebody who isn't there any more
    "no base skin found",  // by the game server, which shares the program's tables here: a killed one takes them along
};
