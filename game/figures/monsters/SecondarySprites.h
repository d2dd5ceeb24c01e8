#pragma once
#include <string>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/render/Sprite.h"

/// On a monster's picture: others that can take its place for a while, each with a name, as a statue of it.
class SecondarySprites : public Component {
 public:
  std::vector<std::string> names;
  std::vector<Asset<Sprite>> sprites;  // by name

  /// None when there is none of that name.
  Asset<Sprite> Find(std::string_view name) const;
  COMPONENT(SecondarySprites, Component, FIELDS(names, sprites))
};
