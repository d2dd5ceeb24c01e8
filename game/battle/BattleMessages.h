#pragma once
class NetClient;
class Owner;

/// Passes the server's messages about a battle to the objects that they name, until the listener ends or Unhandle() is called.
/// Messages for objects that don't exist any more are dropped.
namespace BattleMessages {
void Handle(NetClient& client, const Owner& listener);
void Unhandle(NetClient& client);
}  // namespace BattleMessages
