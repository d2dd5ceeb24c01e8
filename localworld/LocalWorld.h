#pragma once
#include "localworld/backend/LocalBackend.h"

/// All that the game talks to, on this machine. Runs on the main thread's loop, in a program of its own or in a test's.
struct LocalWorld {
  struct Options {
    LocalBackend::Options backend;
    uint16_t port = 0;  // 0: a free one
  };
  explicit LocalWorld(const Options& options) : web(options.port), backend(web, options.backend) {}

  WebServer web;
  LocalBackend backend;
};
