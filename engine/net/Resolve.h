#pragma once
#include <optional>
#include <string>

/// An address from an address or a name: the first IPv4 or IPv6 answer in the resolver's order, none when nobody knows the
/// name. Other failures are thrown. Blocks: for jobs on worker threads.
std::optional<std::string> Resolve(const std::string& ipOrHost, bool onlyIpv4 = false);
