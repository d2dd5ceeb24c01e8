#pragma once
/// The battle's network objects, messages and movements: the same on the client and on the game server.
void RegisterBattleClasses();
