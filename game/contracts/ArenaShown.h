#pragma once
#include "engine/base/Signal.h"

/// Is sent when a battle and its monsters can be seen, so that the screens which cover it can close.
Signal<>& OnArenaShown();
