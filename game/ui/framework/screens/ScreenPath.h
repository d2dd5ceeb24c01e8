#pragma once
#include <string>
#include <string_view>

class IScreen;

/// Handles paths of screens, which begin at the root: "/MonsterEditorScreen/MonsterInfoScreen/". A relative path begins at a
/// screen's parent, so "HomeScreen" is next to that screen.
struct ScreenPath {
  static constexpr char Separator = '/';

  /// Throws if the path is empty.
  static bool IsPathAbsolute(std::string_view path);
  /// Doesn't change an absolute path, or if the screen has no parent.
  static std::string MakeAbsolutePathFrom(std::string path, const IScreen* fromScreen);
  /// Removes the first screen's name from the path, and gives it. Empty if there is none left.
  static std::string GetNextNode(std::string& address);
};
