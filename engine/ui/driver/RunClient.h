#pragma once
#include <functional>
#include <string>

#include "engine/ui/Client.h"

/// Runs a program with an interface: window, input, frames, the drawn pictures and the content folder. Gives its exit code.
/// `start` puts the first objects there. App().arguments may hold:
///   --size 2400x1080     of the window
///   --safe 106,0,0,24    what a notch and the system's bars cover of it: left, top, right and bottom in pixels
///   --headless           without a window; the same pictures are drawn
///   --sound FILE.wav     writes what would be heard instead of playing it
///   --drive FILE         plays a script, see DriveScript.h; ends with code 1 when one of its commands fails
///   --fast               with a script: on a simulated clock; not while the program talks to another process
///   --frames             with a script: draws every frame as for a person, and tells how long they took
/// `readAhead` asks for files that the first picture needs: they are read while the window opens.
int RunClient(const std::string& title, const std::function<void(Client&)>& start, const std::function<void()>& readAhead = {});
