#pragma once
class NetClient;
class Owner;

/// Takes the server's messages about a battle to the objects that they are for, while the listener lives or until it stops.
/// Messages for what isn't there any more are dropped.
namespace BattleMessages {
void Handle(NetClient& client, const Owner& listener);
void Unhandle(NetClient& client);
}  // namespace BattleMessages
