#include "game/contracts/OnlineServiceFactory.h"

#include "game/base/GameConfig.h"
#include "game/base/GameReset.h"

OnlineServiceFactory& OnlineServiceFactory::Get() {
  static OnlineServiceFactory& factory = *new OnlineServiceFactory;
  return factory;
}

Ref<IOnlineService> OnlineServiceFactory::GetService(const std::string& name) {
  auto known = m_services.find(name);
  if (known != m_services.end()) return known->second;
  auto maker = m_makers.find(name);
  if (maker == m_makers.end()) throw std::invalid_argument("there is no backend client called \"" + name + "\"");
  Owned<IOnlineService> service = maker->second();
  service->Initialize();
  return m_services[name] = std::move(service);
}

namespace {
Ref<IOnlineService>& Current() {
  static Ref<IOnlineService> current;
  return current;
}
}  // namespace

Ref<IOnlineService> OnlineServiceHelper::Instance() {
  if (!Current()) Current() = OnlineServiceFactory::Get().GetService(GameConfig::ONLINE_SERVICE_NAME);
  return Current();
}

Ref<IOnlineService> OnlineServiceHelper::Present() { return Current(); }

Signal<std::string>& OnlineServiceHelper::SessionRenewed() {
  static Signal<std::string> renewed;
  return renewed;
}

void OnlineServiceHelper::Destroy() { Current() = nullptr; }
static const ForgetOnReset forgetOnlineServices([] {
  OnlineServiceHelper::Destroy();
  OnlineServiceFactory::Get().Reset();
});
