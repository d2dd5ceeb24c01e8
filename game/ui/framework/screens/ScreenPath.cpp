#include "game/ui/framework/screens/ScreenPath.h"

#include <stdexcept>

#include "game/ui/framework/screens/ScreenContracts.h"

bool ScreenPath::IsPathAbsolute(std::string_view path) {
  if (path.empty()) throw std::invalid_argument("an empty path names no screen");
  return path[0] == Separator;
}

std::string ScreenPath::MakeAbsolutePathFrom(std::string path, const IScreen* fromScreen) {
  if (IsPathAbsolute(path) || !fromScreen) return path;
  Ref<IScreen> parent = fromScreen->ParentScreen();
  return parent ? parent->GetPath() + path : path;
}

std::string ScreenPath::GetNextNode(std::string& address) {
  if (address.size() < 2) return address.clear(), "";
  size_t end = address.find(Separator, 1);
  std::string node = address.substr(0, end);
  address = end == std::string::npos ? "" : address.substr(end + 1);
  size_t first = node.find_first_not_of(Separator);
  return first == std::string::npos ? "" : node.substr(first);
}
