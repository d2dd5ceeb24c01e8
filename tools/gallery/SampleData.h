#pragma once
#include "engine/base/Task.h"

/// The definitions of the sample game, for pages that need them.
Task<> LoadSampleData();
