#pragma once
#include "engine/net/NetClient.h"
#include "engine/net/NetServer.h"

/// What follows that word among the program's.
std::string Option(std::string_view word, std::string otherwise = {});

/// A battle's server and one client of it, in this program.
struct SampleLine {
  explicit SampleLine(World& world);

  Owned<NetServer> server;
  Owned<NetClient> client;
};
