#pragma once
#include <memory>

#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/render/world/Cameras.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Ui.h"

/// What a client with an interface is made of. A test makes one and calls world.Frame(); it needs no window.
struct Client {
 private:
  std::unique_ptr<World> m_world = std::make_unique<World>();

 public:
  World& world = *m_world;
  Input input{world};
  Cameras cameras{world};
  Canvases canvases{world, input};

  Client() { RegisterUi(); }
  /// Objects end first, while everything that their hooks may ask for still stands.
  ~Client() { m_world.reset(); }
};
