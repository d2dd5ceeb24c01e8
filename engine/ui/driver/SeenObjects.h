#pragma once
#include <string>
#include <vector>

#include "engine/objects/Object.h"

/// An object that the player can see.
struct SeenObject {
  Object* object;
  int depth;    // how many objects are above it, up to the outermost canvas
  Area pixels;  // the part of the screen that shows it
};

/// All visible objects, parents first.
std::vector<SeenObject> SeenObjects();
/// All visible objects with this name or path. In "Friends/Anna/Challenge" there may be other objects between Friends and Anna.
std::vector<SeenObject> SeenObjects(std::string_view path);
/// The text that the player reads there: that of a label or field, or else all texts below.
std::string SeenText(const Object& object);
/// The object that reacts if this one is pressed: itself or one above. Null if there is none.
Object* ReceiverOf(Object* object);
/// All visible objects as a text, one in each line.
std::string SeenTree();
