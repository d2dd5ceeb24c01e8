#pragma once
/// Registers the network objects, messages and movements of battles. The client and the game server need the same ones.
void RegisterBattleClasses();
