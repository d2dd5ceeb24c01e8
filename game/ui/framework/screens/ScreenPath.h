#pragma once
#include <string>
#include <string_view>

class IScreen;

/// Paths name screens from the root down, "/MonsterEditorScreen/MonsterInfoScreen/". A relative one begins at the parent
/// of a given screen: "HomeScreen" is its sibling.
struct ScreenPath {
  static constexpr char Separator = '/';

  /// Throws for an empty path.
  static bool IsPathAbsolute(std::string_view path);
  /// Unchanged if it is absolute, or if there is no parent to begin at.
  static std::string MakeAbsolutePathFrom(std::string path, const IScreen* fromScreen);
  /// Takes the first screen's name off the address; empty at its end.
  static std::string GetNextNode(std::string& address);
};
