#pragma once
#include <string>

/// Whoever sends something to another process says so here first: from then on time can't be simulated any more, as others
/// live by the real clock. From any thread.
void NoteOutsideTalk(std::string partner);
/// The first partner; empty while there was none.
std::string OutsideTalk();
