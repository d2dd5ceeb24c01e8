#pragma once
#include <functional>

#include "engine/base/Task.h"
#include "engine/base/Time.h"
#include "game/backend/PlayFabError.h"
#include "game/contracts/OnlineData.h"

/// Gives the milliseconds before the next attempt; the first repetition is 1. The time doubles with each, but the server may ask
/// for a longer one. `jitter` adds up to a second, so that not all clients come back at the same time.
double GetRetryDelayForAttempt(int attempt, const PlayFabError& error, int jitter);
/// Whether the next attempt may succeed.
bool ShouldRetry(const PlayFabError& error);

/// Sends a request, and repeats it up to 5 times if the failure may be temporary, but not after `end`. Always gives a result,
/// unless the owner is destroyed. `operation` is the call's name in the log.
Task<PlayFabResult> RunRetryingAsync(Owner& owner, std::string operation, std::function<Task<PlayFabResult>()> functionToRetry,
                                     double end = Time().real + longestWait);
