#include "game/figures/monsters/SecondarySprites.h"

#include <algorithm>

Asset<Sprite> SecondarySprites::Find(std::string_view name) const {
  size_t index = size_t(std::ranges::find(names, name) - names.begin());
  return index < sprites.size() ? sprites[index] : Asset<Sprite>();
}
