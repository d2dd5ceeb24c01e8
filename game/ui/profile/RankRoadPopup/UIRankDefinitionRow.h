#pragma once
#include "engine/objects/Object.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/data/GameDataLookups.h"

/// Shows several ranks that belong together, each with the fame that it needs.
class UIRankDefinitionRow : public Component {
 public:
  static std::string GetRankRangeString(VisualRank rank);
  static int GetMinimumFamePointsForRank(VisualRank rank);

  int First() const { return startingRank; }
  /// Gives the picture of a rank. Null if it is in another row.
  Image* IconOf(VisualRank rank) const;

 protected:
  void OnStart() override;

 private:
  Ref<Label> rankNameLabel, rankGlobalRangeLabel;
  Ref<Image> rankBigIconImage, rankBigIconImageShadow;
  std::vector<Ref<Image>> rankIconImages;
  std::vector<Ref<Label>> rankIconRanges;  // one for each rank
  int startingRank = 0;
  COMPONENT(UIRankDefinitionRow, Component,
            FIELDS(rankNameLabel, rankGlobalRangeLabel, rankBigIconImage, rankBigIconImageShadow, rankIconImages, rankIconRanges,
                   startingRank))
};
