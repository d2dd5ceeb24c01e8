#pragma once
#include <string>

/// The device's name for itself in the game's accounts. It logs in to an account without a password: never show it,
/// never log it. Random, made at the first call, and kept in a file that only the user can read.
std::string DeviceId();
/// For tests, and for taking an account along.
void SetDeviceId(const std::string& id);
/// "Pixel 7", or what the maker of a desktop machine calls it.
std::string DeviceModel();
