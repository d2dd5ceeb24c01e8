#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "game/base/AudioManager.h"
#include "game/data/UserData.h"
#include "game/figures/portraits/PlayerPicture.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/profile/RankRoadPopup/RankStep.h"
#include "game/ui/profile/RankRoadPopup/UIRankDefinitionRow.h"

/// Shows all ranks along a road. The player's marker walks to the place for the present fame, and the next rank is highlighted.
class UIRankRoadPopup : public Screen {
 protected:
  Task<> OnOpen() override;

 private:
  Task<> Walk();
  Vec2 PlaceOf(VisualRank rank) const;

  Ref<ScrollView> scroll;
  std::vector<Ref<UIRankDefinitionRow>> rows;
  Ref<Object> marker, goal, sign;
  Ref<PlayerPicture> portrait;
  Ref<Label> missing;
  Ref<UserData> m_userData;
  Ref<AudioManager> m_audio;
  COMPONENT(UIRankRoadPopup, Screen, FIELDS(scroll, rows, marker, goal, sign, portrait, missing) INJECTED(m_userData, m_audio))
};
