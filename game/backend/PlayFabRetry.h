#pragma once
#include <functional>

#include "engine/base/Task.h"
#include "engine/base/Time.h"
#include "game/backend/PlayFabError.h"
#include "game/contracts/OnlineData.h"

/// Milliseconds before that retry (the first is 1): doubling, or what the server asks for when that is longer.
/// `jitter` adds up to a second, so that clients don't come back all at once.
double GetRetryDelayForAttempt(int attempt, const PlayFabError& error, int jitter);
/// The failure may pass by itself.
bool ShouldRetry(const PlayFabError& error);

/// Sends a request, and up to 5 times again while its failure may pass, but not after `end`. Ends with the owner, else always
/// with a result. `operation` names it in the log.
Task<PlayFabResult> RunRetryingAsync(Owner& owner, std::string operation, std::function<Task<PlayFabResult>()> functionToRetry,
                                     double end = Time().real + longestWait);
