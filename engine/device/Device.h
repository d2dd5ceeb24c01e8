#pragma once
#include <string>

/// A random text that identifies this device. With it alone one can log in to its player's account, so never show it and never
/// log it. It is made by the first call, and kept in a file that only the user can read.
std::string DeviceId();
/// For tests, and for moving an account to another device.
void SetDeviceId(const std::string& id);
/// How the maker calls the device: "Pixel 7".
std::string DeviceModel();
