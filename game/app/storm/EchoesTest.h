#pragma once

/// Texts that may be in the log after something has failed.
inline constexpr const char* echoes[] = {
    "ERROR_GameManagerState: OnEnter",
    "Backend request",
    "[PlayfabService",
    "[GameDataManager",
    "/api/",  // requests to the matchmaker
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
    "isn't granted yet",  // the store will send the purchase again
    "Error leveling up monster",
    "Error evolving monster",
    "Error learning skill",
    "error recoloring skin",
    "Error purchasing",
    "can't be read",  // a damaged answer, like the following ones
    "bytes, ",
    "expected ",
    "The inventory's item  is unknown",
    "Garment not recognized: ",
    "we are not handling its class",
    "is supposed to be revoked but can't be found",
    "could not be parsed as enum",
    "FunctionResult is null too",
    "result object is null",
    "asking a service failed",
    "ERROR: ",  // an error of the matchmaker without a message
    "error parsing",
    "Error parsing newKoChestTimerOrigin",
    "DeviceNotLinked",  // the request has arrived twice
    "Error linking Device",
    "Error Linking device",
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
    "The settings can't be",  // a damaged file, or a full disk
    "The setting ",
    "The title data can't be kept",
    "not found in title data",
    "Error found when reading shop data from cache",
    "Remote config file not found",
    "Remote manifest not found",
};
/// Texts that may be in the log at any time.
inline constexpr const char* ordinary[] = {
    "Error processing inbox message",                                      // another request has already closed the message
    "being unlocked simultaneously",                                       // only one of the two is still being unlocked
    "PendingChestNotifications is not in sync with pendingLocalNotifica",  // they are lost with the program
    "ReceiptAlreadyUsed",                                                  // it was already granted
    "InvalidSessionTicket",                                                // a session ends after a day, and is renewed
    "UsernameNotAvailable",                                                // the player has an account already
    "AccountNotFound",                                                     // a name or an e-mail address that nobody has
    "Email is missing",                                                    // the player has pressed the button too early
    "Password is missing",                                                 // the same
    "GetPlayerProfile",                                                    // the profile of a player who doesn't exist any more
    "Cached title data is corrupt",                                        // the disk was full when it should have been replaced
    "to open, but its not in our inventory",                               // another phone has won the egg
    "no base skin found",  // comes from the game server, which has lost the tables together with the killed program
};
