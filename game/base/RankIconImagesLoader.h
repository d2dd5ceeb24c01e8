#pragma once
#include "engine/render/Sprite.h"

enum class RankIconSize { SMALL = 0, BIG = 1 };

struct RankIconImagesLoader {
  /// The badge of a visual rank; a plain circle where there is none.
  static Asset<Sprite> LoadRankSprite(int visualRankNumber, RankIconSize iconSize);
};
