#pragma once

/// The console that shows the log over the game, found by this interface where there is one.
class IDebugConsole {
 public:
  virtual ~IDebugConsole() = default;
  virtual void Toggle() = 0;
};
