#pragma once
#include <functional>
#include <string>

#include "engine/ui/Client.h"

/// Runs a program with an interface until it ends, and gives its exit code. `start` makes the first objects. App().arguments may
/// hold:
///   --size 2400x1080     the window's size
///   --safe 106,0,0,24    how much a notch and the system's bars cover at the left, top, right and bottom, in pixels
///   --headless           opens no window, but draws the same pictures
///   --sound FILE.wav     writes all sounds into a file instead of playing them
///   --drive FILE         plays a script, see DriveScript.h; ends with code 1 when one of its commands fails
///   --fast               with a script: time is simulated, so the program can't talk to other processes
///   --frames             with a script: draws every frame as for a player, and says how long they took
/// `readAhead` begins to load what the first picture needs, while the window is being opened.
int RunClient(const std::string& title, const std::function<void(Client&)>& start, const std::function<void()>& readAhead = {});
