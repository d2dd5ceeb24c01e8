#pragma once
#include <string>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/render/Sprite.h"

/// On a monster's picture: other pictures that can replace it for a while, such as a statue. Each has a name.
class SecondarySprites : public Component {
 public:
  std::vector<std::string> names;
  std::vector<Asset<Sprite>> sprites;  // in the order of their names

  /// Empty if there is none with this name.
  Asset<Sprite> Find(std::string_view name) const;
  COMPONENT(SecondarySprites, Component, FIELDS(names, sprites))
};
