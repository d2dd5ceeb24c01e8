#include "game/ui/framework/screens/ScreenCache.h"

#include "engine/base/Log.h"
#include "engine/objects/Listeners.h"
#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"

Task<Ref<IScreen>> ScreenCache::Get(std::string name, Ref<Object> parent, Ref<IScreen> parentScreen, Ref<Injector> injector) {
  if (auto known = m_screenInstances.find(name); known != m_screenInstances.end() && known->second) {
    Task<> closing = known->second->Closing();
    co_await First(closing);  // closing may also destroy the screen
  }
  if (auto known = m_screenInstances.find(name); known != m_screenInstances.end() && known->second) co_return known->second;
  Task<Ref<IScreen>>& pending = m_pending[name];
  if (pending.Done()) pending = Create(name, parent, parentScreen, injector);
  Ref<IScreen> screen = co_await pending;
  m_pending.erase(name);
  co_return screen;
}

Task<Ref<IScreen>> ScreenCache::Create(std::string name, Ref<Object> parent, Ref<IScreen> parentScreen, Ref<Injector> injector) {
  Template source = co_await m_UIResourceManager->GetAsset<TemplateData>(name, key());
  if (!source) throw std::runtime_error("There is no screen \"" + name + "\"");
  if (!parent) throw ::Ended{};  // the parent was destroyed while the template was loading
  Ref<Object> object = TheWorld().Instantiate(source, parent.Get(), [&](Object& copy) {
    IScreen* screen = copy.Get<IScreen>();
    if (!screen) throw std::runtime_error("The template \"" + name + "\" has no screen on its root");
    screen->SetParentScreen(parentScreen);
    injector->InjectAllComponents(copy);
  });
  Ref<IScreen> screen = RefTo<Ref<IScreen>>(*object);
  m_screenInstances[screen->Name()] = screen;
  screen->DisableRendering();
  co_return screen;
}

Task<> ScreenCache::Release(Ref<IScreen> screen) {
  std::string name = screen->Name();
  LogInfo("Release screen instance: {}", name);
  m_screenInstances.erase(name);
  co_await m_UIResourceManager->ReleaseAsset(name, key());
}
