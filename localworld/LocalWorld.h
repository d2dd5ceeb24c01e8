#pragma once
#include "localworld/LocalPictures.h"
#include "localworld/matches/EchoServer.h"
#include "localworld/matches/LocalGameServer.h"
#include "localworld/social/LocalSocialServer.h"

/// All that the game talks to, on this machine. Runs on the main thread's loop, in a program of its own or in a test's.
struct LocalWorld {
  struct Options {
    LocalBackend::Options backend;
    uint16_t port = 0;            // of the backend; 0: a free one
    uint16_t matchmakerPort = 0;  // likewise
    uint16_t socialPort = 0;      // likewise
  };
  explicit LocalWorld(const Options& options);
  /// Also runs battles, in that world's frames.
  void StartGames(World& world, uint16_t port);

  WebServer web;
  WebServer matchmakerWeb;
  LocalBackend backend;
  LocalPictures pictures;
  LocalMatchmaker matchmaker;
  LocalSocialServer social;
  EchoServer echo;
  Owned<LocalGameServer> games;  // none until they are started
};
