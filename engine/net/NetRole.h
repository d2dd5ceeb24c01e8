#pragma once

/// Whether this process is a client, a server or both. NetClient and NetServer set it; tests may, too.
struct NetRole {
  bool clientActive = false;     // it is connected, or trying to connect
  bool clientConnected = false;  // a server has accepted it
  bool clientReady = false;      // it has told the server that it can show objects
  bool serverActive = false;
};
NetRole& Role();
