#pragma once
#include <cstdlib>

/// Mesa's drivers then take calls and do nothing, in this thread: handing them to another one costs more than the frame.
inline void IgnoreDrawing() {
  setenv("GALLIUM_NOOP", "true", 0);
  setenv("GALLIUM_THREAD", "false", 0);
}
