#include "game/base/RankIconImagesLoader.h"

#include "engine/assets/AssetStore.h"

Asset<Sprite> RankIconImagesLoader::LoadRankSprite(int visualRankNumber, RankIconSize iconSize) {
  std::string address = iconSize == RankIconSize::BIG ? "Art/RankIcons/rank-icon" : "Art/RankIcons/Rank_Icons_Small_";
  address += std::to_string(visualRankNumber);
  return Assets().Now<Sprite>(Assets().Knows<Sprite>(address) ? address : "Art/circle");
}
