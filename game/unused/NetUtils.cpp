#include "game/unused/NetUtils.h"

#include "engine/net/NetManager.h"

Ref<Object> NetUtils::ServerSpawn(const Template& source, NetConnection* owner) {
  if (!IsServer()) return TheWorld().Instantiate(source);
  return NetManager::Instance()->server().Spawn(source, owner)->object;
}

std::string GetIpAddressWithoutPort(std::string_view address) {
  size_t colon = address.rfind(':');
  return std::string(address.substr(0, colon == address.npos ? 0 : colon));
}
