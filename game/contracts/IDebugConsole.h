#pragma once

/// The console that shows the log over the game. Only some scenes have one.
class IDebugConsole {
 public:
  virtual ~IDebugConsole() = default;
  virtual void Toggle() = 0;
};
