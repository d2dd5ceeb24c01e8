#include "game/contracts/IGameManager.h"

namespace {
Ref<IGameManager> s_gameManager;
}

IGameManager& TheGameManager() { return *s_gameManager; }
void SetGameManager(Ref<IGameManager> manager) { s_gameManager = manager; }
