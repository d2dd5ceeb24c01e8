#include "game/contracts/GameServerMessages.h"

#include "engine/net/NetClasses.h"

void RegisterGameServerMessages() { RegisterNetMessages<JoinMessage, RoomDisconnectMessage>(); }
