#pragma once
#include "engine/base/Json.h"

/// Changes GameConfig's settings to those in the title's "Config". The remote keys are in GameSettings.h. Missing settings stay
/// as they are, but a missing server address becomes empty, and a missing status "OK".
void ApplyRemoteConfig(const Json& config);
