#pragma once
#include <optional>
#include <string>

/// Finds the address of a name. An address is its own. Nothing if the name is unknown; other problems are thrown. It blocks, so
/// call it only on other threads.
std::optional<std::string> Resolve(const std::string& ipOrHost, bool onlyIpv4 = false);
