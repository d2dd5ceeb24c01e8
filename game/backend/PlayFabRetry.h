#pragma once
#include <functional>

#include "engine/base/Task.h"
#include "game/backend/PlayFabError.h"

/// Seconds over all attempts of a call; then the player must be told.
constexpr double maxSilence = 60;

/// Milliseconds before that retry (the first is 1): doubling, or what the server asks for when that is longer.
/// `jitter` adds up to a second, so that clients don't come back all at once.
double GetRetryDelayForAttempt(int attempt, const PlayFabError& error, int jitter);
/// The failure may pass by itself.
bool ShouldRetry(const PlayFabError& error);

/// Sends a request, and up to 5 times again while its failure may pass, for a minute at most. Ends with the owner, else always
/// with a result. `operation` names it in the log.
Task<PlayFabResult> RunRetryingAsync(Owner& owner, std::string operation, std::function<Task<PlayFabResult>()> functionToRetry);
