#pragma once

/// The console that shows the log over the game, found by this interface where there is one.
class IDebugConsole {
 public:
  virtual ~IDebugConsole() = default;
  /// Shows or hides it.
  virtual void Toggle() = 0;
};
