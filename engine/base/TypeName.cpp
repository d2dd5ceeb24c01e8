#include "engine/base/TypeName.h"

#include <cstdlib>
#include <cxxabi.h>
#include <memory>
#include <string_view>

std::string TypeName(const std::type_info& type) {
  int status = 0;
  std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), std::free);
  std::string readable = status == 0 ? name.get() : type.name();
  constexpr std::string_view local = "(anonymous namespace)::";
  if (readable.starts_with(local)) readable.erase(0, local.size());
  return readable;
}
