#pragma once

/// What this process is in a game over the network. Kept by NetClient and NetServer; tests may set it.
struct NetRole {
  bool clientActive = false;     // started, and not stopped yet
  bool clientConnected = false;  // accepted by a server
  bool clientReady = false;      // has said that objects may come
  bool serverActive = false;
};
NetRole& Role();
