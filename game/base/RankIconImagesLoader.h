#pragma once
#include "engine/render/Sprite.h"

enum class RankIconSize { SMALL = 0, BIG = 1 };

struct RankIconImagesLoader {
  /// Gives the badge of a rank, or a plain circle if it has none.
  static Asset<Sprite> LoadRankSprite(int visualRankNumber, RankIconSize iconSize);
};
