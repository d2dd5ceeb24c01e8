#pragma once
#include "engine/base/Json.h"

/// Overwrites GameConfig's settings by those of the title's "Config"; see the remote keys in GameSettings.h. What it lacks
/// stays as it is, but for the servers' addresses, which only it may give.
void ApplyRemoteConfig(const Json& config);
