#include "game/contracts/OnlineServiceFactory.h"

OnlineServiceFactory& OnlineServiceFactory::Get() {
  static OnlineServiceFactory& factory = *new OnlineServiceFactory;
  return factory;
}

Ref<IOnlineService> OnlineServiceFactory::GetService(const std::string& name) {
  auto known = m_services.find(name);
  if (known != m_services.end()) return known->second;
  auto maker = m_makers.find(name);
  if (maker == m_makers.end()) throw std::invalid_argument("there is no backend client called \"" + name + "\"");
  Owned<IOnlineService>& service = m_services[name] = maker->second();
  service->Initialize();
  return service;
}
