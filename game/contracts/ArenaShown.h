#pragma once
#include "engine/base/Signal.h"

/// A battle can be seen, with its monsters: whatever covers the way there may go.
Signal<>& OnArenaShown();
