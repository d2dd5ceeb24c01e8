#pragma once
#include <string>
#include <vector>

#include "engine/objects/Object.h"

/// An object as a player sees it: active, every canvas above it on, inside the picture.
struct SeenObject {
  Object* object;
  int depth;    // below the outermost canvas
  Area pixels;  // the part of the screen that shows it
};

/// All of them, parents first.
std::vector<SeenObject> SeenObjects();
/// Those with a name, or with a path whose names may lie any number of levels apart: "Friends/Anna/Challenge".
std::vector<SeenObject> SeenObjects(std::string_view path);
/// What a player reads there: the text of a label or a field, else all texts below.
std::string SeenText(const Object& object);
/// The object that a press on this one would reach; none if nothing here reacts.
Object* ReceiverOf(Object* object);
/// A line an object, with its text.
std::string SeenTree();
