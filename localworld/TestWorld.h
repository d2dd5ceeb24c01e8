#pragma once
#include <unistd.h>

#include "engine/base/MainLoop.h"
#include "engine/net/Http.h"
#include "localworld/LocalWorld.h"

/// A local world for one test. Its players are deleted at the end, and its tables are those of the sample game.
class TestWorld {
 public:
  TestWorld() { Restart(); }
  ~TestWorld() {
    auto isQuiet = [this] { return HttpUnderWay() <= m_world->backend.faults.delayed(); };
    MainLoop::Get().RunUntil(isQuiet, 1);  // an answer that comes later would fail in the next test
    m_world.reset();
    Files().cache.Delete(folder);
  }
  /// Ends the servers and starts them again. What they had stored is kept.
  void Restart() {
    m_world.reset();
    LocalWorld::Options options;
    options.backend.folder = Files().cache.Path(folder);
    m_world = std::make_unique<LocalWorld>(options);
  }
  LocalWorld* operator->() { return m_world.get(); }

 private:
  const std::string folder = "localworld" + std::to_string(getpid());  // so that several test programs can run at once
  std::unique_ptr<LocalWorld> m_world;
};
