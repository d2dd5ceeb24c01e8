#pragma once
#include "engine/device/Alert.h"

/// Shows an alert over everything else. It works even if no content could be loaded. Its buttons are called
/// "AlertButton", "AlertButton2", …
void ShowAlert(const WaitingAlert& alert);
