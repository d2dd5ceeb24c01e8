#pragma once
#include "engine/net/NetClient.h"
#include "engine/net/NetServer.h"

/// The word after this one among the program's arguments.
std::string Option(std::string_view word, std::string otherwise = {});

/// The server of a battle and one client, both in this program.
struct SampleLine {
  explicit SampleLine(World& world);

  Owned<NetServer> server;
  Owned<NetClient> client;
};
