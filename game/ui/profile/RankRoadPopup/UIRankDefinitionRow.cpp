#include "game/ui/profile/RankRoadPopup/UIRankDefinitionRow.h"

#include <algorithm>

#include "game/base/RankIconImagesLoader.h"
#include "game/data/LocalizationManager.h"

int UIRankDefinitionRow::GetMinimumFamePointsForRank(VisualRank rank) {
  auto found = std::ranges::find(VisualRankDefs, rank, &std::pair<int, VisualRank>::second);
  return found == std::end(VisualRankDefs) ? -1 : found->first;
}

std::string UIRankDefinitionRow::GetRankRangeString(VisualRank rank) {
  int first = GetMinimumFamePointsForRank(rank);
  if (rank == VisualRank::SUPERSTAR) return std::to_string(first) + "+";
  return std::to_string(first) + "-" + std::to_string(GetMinimumFamePointsForRank(VisualRank(int(rank) + 1)) - 1);
}

Image* UIRankDefinitionRow::IconOf(VisualRank rank) const {
  size_t place = size_t(int(rank) - startingRank);
  return int(rank) >= startingRank && place < rankIconImages.size() ? rankIconImages[place].Get() : nullptr;
}

void UIRankDefinitionRow::OnStart() {
  constexpr int ranksOfOneName = 3;
  std::string key = "rank_arena" + std::to_string(startingRank / ranksOfOneName + 1);
  rankNameLabel->SetText(GetLocalizedValue(key));
  for (size_t i = 0; i < rankIconImages.size(); i++) {
    int rank = startingRank + int(i);
    bool exists = rank <= int(VisualRank::SUPERSTAR);
    rankIconImages[i]->object->SetActive(exists);
    rankIconRanges[i]->object->SetActive(exists);
    if (!exists) continue;
    rankIconImages[i]->SetSprite(RankIconImagesLoader::LoadRankSprite(rank, RankIconSize::SMALL));
    rankIconRanges[i]->SetText(GetRankRangeString(VisualRank(rank)));
  }
  for (auto& picture : {rankBigIconImage, rankBigIconImageShadow})
    picture->SetSprite(RankIconImagesLoader::LoadRankSprite(startingRank, RankIconSize::BIG));
  rankGlobalRangeLabel->SetText(std::to_string(GetMinimumFamePointsForRank(VisualRank(startingRank))) + "+");
}
