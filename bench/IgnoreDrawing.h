#pragma once
#include <cstdlib>

/// Mesa's drivers then accept all calls and do nothing. They also stay in this thread, as handing the calls to another one costs
/// more than the frame.
inline void IgnoreDrawing() {
  setenv("GALLIUM_NOOP", "true", 0);
  setenv("GALLIUM_THREAD", "false", 0);
}
