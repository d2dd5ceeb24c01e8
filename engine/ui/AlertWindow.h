#pragma once
#include "engine/device/Alert.h"

/// Shows an alert over everything else, with no picture or text that would have to be loaded. Its buttons are called
/// "AlertButton", "AlertButton2", …
void ShowAlert(const WaitingAlert& alert);
