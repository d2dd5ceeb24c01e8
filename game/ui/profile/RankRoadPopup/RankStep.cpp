#include "game/ui/profile/RankRoadPopup/RankStep.h"

#include "game/base/RankIconImagesLoader.h"
#include "game/data/LocalizationManager.h"

void RankStep::Show(int fame) {
  RankProgress progress(fame);
  icon->SetSprite(RankIconImagesLoader::LoadRankSprite(int(progress.rank), RankIconSize::BIG));
  name->SetText(GetLocalizedValue(NameOf(progress.rank)));
  amount->SetText(FormatNumber(fame, "#,0", ' '));
  nextIcon->object->SetActive(progress.next.has_value());
  if (progress.next) {
    nextIcon->SetSprite(RankIconImagesLoader::LoadRankSprite(int(progress.rank) + 1, RankIconSize::SMALL));
    missing->SetText(GetLocalizedValueFormat("rank_missing", *progress.next - fame));
  } else {
    missing->SetText(GetLocalizedValue("rank_highest"));
  }
  constexpr float seconds = 0.7f;
  m_filling.Cancel();
  m_filling = Tween(*this, 0, progress.share, seconds, [this](float share) { bar->Show(share); }).SetEase(Ease::OutQuad);
}
