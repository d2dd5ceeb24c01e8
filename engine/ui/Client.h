#pragma once
#include <memory>

#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/render/world/Cameras.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Ui.h"

/// All that a client with an interface consists of. A test makes one, and calls world.Frame(). It needs no window.
struct Client {
 private:
  std::unique_ptr<World> m_world = std::make_unique<World>();

 public:
  World& world = *m_world;
  Input input{world};
  Cameras cameras{world};
  Canvases canvases{world, input};

  Client() { RegisterUi(); }
  /// Objects end first, as their hooks may still use all the rest.
  ~Client() { m_world.reset(); }
};
