#pragma once
#include <unistd.h>

#include "localworld/LocalWorld.h"

/// A local world for one test: its players vanish with it, and its tables are those of the sample game.
class TestWorld {
 public:
  TestWorld() { Restart(); }
  ~TestWorld() {
    m_world.reset();
    Files().cache.Delete(folder);
  }
  /// The backend's program ends and starts again, with what it had stored.
  void Restart() {
    m_world.reset();
    LocalWorld::Options options;
    options.backend.folder = Files().cache.Path(folder);
    m_world = std::make_unique<LocalWorld>(options);
  }
  LocalWorld* operator->() { return m_world.get(); }

 private:
  const std::string folder = "localworld" + std::to_string(getpid());  // several programs may have one at once
  std::unique_ptr<LocalWorld> m_world;
};
