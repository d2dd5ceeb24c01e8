#pragma once
#include "engine/objects/Object.h"

/// On the game manager's object: tells analytics of each change of the client's state.
class GameStateWatcher : public Component {
 protected:
  void OnStart() override;
  COMPONENT(GameStateWatcher, Component)
};
