#include "game/ui/profile/RankRoadPopup/UIRankRoadPopup.h"

#include <algorithm>
#include <cmath>

#include "game/base/AudioManager.h"
#include "game/data/LocalizationManager.h"

namespace {
constexpr Colour unreached{0.29f, 0.2f, 0.36f, 0.75f};
}

Task<> UIRankRoadPopup::OnOpen() {
  portrait->Show(m_userData->PlayerId);
  Walk().Forget();
  return DoneTask();
}

/// Gives the middle of a rank's picture on the road.
Vec2 UIRankRoadPopup::PlaceOf(VisualRank rank) const {
  for (const Ref<UIRankDefinitionRow>& row : rows)
    if (Image* icon = row->IconOf(rank)) {
      std::array<Vec3, 4> corners = icon->object->rect()->Corners();
      return Vec2(scroll->content()->transform.ToLocal((corners[0] + corners[2]) / 2.f));
    }
  return {0, 0};
}

Task<> UIRankRoadPopup::Walk() {
  co_await NextFrame();  // by then the rows are filled, and everything is at its place
  RankProgress progress(m_userData->Fame);
  for (const Ref<UIRankDefinitionRow>& row : rows)
    for (int rank = row->First(); Image* icon = row->IconOf(VisualRank(rank)); rank++)
      icon->SetColor(rank <= int(progress.rank) ? Colour(1, 1, 1, 1) : unreached);
  Vec2 from = PlaceOf(progress.rank), to = progress.next ? PlaceOf(VisualRank(int(progress.rank) + 1)) : from;
  goal->SetActive(progress.next.has_value());
  if (progress.next) {
    missing->SetText(GetLocalizedValueFormat("rank_missing", *progress.next - m_userData->Fame));
    goal->transform.SetLocalPosition({to, 0});
    constexpr float aboveGoal = 118, abovePlayer = 200;  // if the player's portrait is below the sign, the sign moves up
    constexpr float belowRange = -162;                   // where the road goes down, the next league's name is above it
    float player = (from.y - to.y) * (1 - progress.share);
    sign->rect()->SetPosition({0, from.y > to.y ? belowRange : std::max(aboveGoal, player + abovePlayer)});
  }
  float room = scroll->viewport()->rect()->size().x, length = scroll->content()->rect()->size().x;
  scroll->SetPosition(0, Clamp01((from.x - room * 0.35f) / (length - room)));
  constexpr float seconds = 0.9f, steps = 6;  // for the whole way; each step has a sound, whose pitch rises
  Tween(*this, 0, progress.share, seconds,
        [=, this, walked = 0](float share) mutable {
          marker->transform.SetLocalPosition({from + (to - from) * share, 0});
          if (int now = int(share * steps); std::exchange(walked, now) != now)
            m_audio->Play("FameStep", nullptr, 1, std::exp2(share));
        })
      .SetEase(Ease::InOutQuad)
      .Then([this] { m_audio->PlayOneShot("RewardTile"); });
}
