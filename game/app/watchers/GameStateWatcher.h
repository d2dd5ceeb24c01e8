#pragma once
#include "engine/objects/Object.h"

/// Reports each change of the client's state to analytics. It belongs to the game manager's object.
class GameStateWatcher : public Component {
 protected:
  void OnStart() override;
  COMPONENT(GameStateWatcher, Component)
};
