#pragma once
#include <map>

#include "game/ui/framework/screens/ScreenContracts.h"
#include "game/ui/framework/screens/UIResourceManager.h"

/// Makes screens from the templates at their addresses, and gives the same ones again until they are released.
class ScreenCache : public Owner, public IScreenCache {
 public:
  using Interfaces = Implements<IScreenCache>;
  explicit ScreenCache(Ref<UIResourceManager> uIResourceManager) : m_UIResourceManager(uIResourceManager) {}

  Task<Ref<IScreen>> Get(std::string name, Ref<Object> parent, Ref<IScreen> parentScreen, Ref<Injector> injector) override;
  Task<> Release(Ref<IScreen> screen) override;

 private:
  Task<Ref<IScreen>> Create(std::string name, Ref<Object> parent, Ref<IScreen> parentScreen, Ref<Injector> injector);

  std::map<std::string, Ref<IScreen>> m_screenInstances;
  std::map<std::string, Task<Ref<IScreen>>> m_pending;  // one creation serves all who ask meanwhile
  Ref<UIResourceManager> m_UIResourceManager;
};
