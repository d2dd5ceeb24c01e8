#pragma once
#include "localworld/LocalPictures.h"
#include "localworld/matches/EchoServer.h"
#include "localworld/matches/LocalGameServer.h"
#include "localworld/social/LocalSocialServer.h"

/// All servers with which the game talks, on this machine. It runs on the main thread's loop, in a program of its own or in a
/// test.
struct LocalWorld {
  struct Options {
    LocalBackend::Options backend;
    uint16_t port = 0;            // the backend's port; 0 takes a free one
    uint16_t matchmakerPort = 0;  // 0 takes a free one
    uint16_t socialPort = 0;      // 0 takes a free one
  };
  explicit LocalWorld(const Options& options);
  /// Also begins to run battles. They make their steps in this world's frames.
  void StartGames(World& world, uint16_t port);

  WebServer web;
  WebServer matchmakerWeb;
  LocalBackend backend;
  LocalPictures pictures;
  LocalMatchmaker matchmaker;
  LocalSocialServer social;
  EchoServer echo;
  Owned<LocalGameServer> games;  // null until StartGames()
};
