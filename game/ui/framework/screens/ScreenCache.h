#pragma once
#include <map>

#include "game/ui/framework/screens/ScreenContracts.h"
#include "game/ui/framework/screens/UIResourceManager.h"

/// Creates screens from the templates at their addresses. A screen is kept and given again until it is released.
class ScreenCache : public Owner, public IScreenCache {
 public:
  using Interfaces = Implements<IScreenCache>;
  explicit ScreenCache(Ref<UIResourceManager> uIResourceManager) : m_UIResourceManager(uIResourceManager) {}

  Task<Ref<IScreen>> Get(std::string name, Ref<Object> parent, Ref<IScreen> parentScreen, Ref<Injector> injector) override;
  Task<> Release(Ref<IScreen> screen) override;

 private:
  Task<Ref<IScreen>> Create(std::string name, Ref<Object> parent, Ref<IScreen> parentScreen, Ref<Injector> injector);

  std::map<std::string, Ref<IScreen>> m_screenInstances;
  std::map<std::string, Task<Ref<IScreen>>> m_pending;  // all who ask for the same screen meanwhile wait for the same task
  Ref<UIResourceManager> m_UIResourceManager;
};
