#pragma once
#include <string>

/// Call this before sending anything to another process, from any thread. From then on time can't be simulated, as other
/// processes have the real one.
void NoteOutsideTalk(std::string partner);
/// With whom this process has talked first. Empty if it hasn't talked to any other.
std::string OutsideTalk();
