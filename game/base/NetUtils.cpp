#include "game/base/NetUtils.h"

std::string GetIpAddressWithoutPort(std::string_view address) {
  size_t colon = address.rfind(':');
  return std::string(address.substr(0, colon == address.npos ? 0 : colon));
}
