#include "game/battle-view/hud/UIDefeatReason.h"

#include <algorithm>

#include "game/battle/KnownSkills.h"
#include "game/battle/Player.h"
#include "game/battle/monster/MonsterController.h"
#include "game/data/GameDataManager.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"

void UIDefeatReason::Watch(Player& player, Player& opponent) {
  player.Monster()->EventDamageReceived.Connect(this, &UIDefeatReason::OnOwnMonster);
  opponent.Monster()->EventDamageReceived.Connect(this, &UIDefeatReason::OnTheirMonster);
}

void UIDefeatReason::OnOwnMonster(const DamageEventData& event) {
  if (!event.HasFlag(DamageFlags::FromSkill)) return;
  Blows& blows = m_blows[event.skillOrBuffId];
  blows.interrupted += event.HasFlag(DamageFlags::Interrupted);
  if (event.HasFlag(DamageFlags::Damage)) blows.taken += event.amount;
}

void UIDefeatReason::OnTheirMonster(const DamageEventData& event) {
  m_missed += event.HasFlag(DamageFlags::Dodged);
  m_struck += event.HasFlag(DamageFlags::Damage) && event.HasFlag(DamageFlags::FromSkill);
}

bool UIDefeatReason::Show(bool isTimeUp) {
  if (isTimeUp) {
    text->SetText(GetLocalizedValue("battle_reason_time"));
    picture->SetSprite(clock);
    return true;
  }
  constexpr int many = 3;
  auto most = [&](int Blows::*what) {
    return std::ranges::max_element(m_blows, {}, [what](auto& blow) { return blow.second.*what; });
  };
  int interrupted = 0;
  for (auto& [skill, blows] : m_blows) interrupted += blows.interrupted;
  auto worst = most(&Blows::taken);
  bool isExplained = worst != m_blows.end() && worst->second.taken > 0;
  if (interrupted >= many) {
    Tell(most(&Blows::interrupted)->first, GetLocalizedValueFormat("battle_reason_interrupted", interrupted));
  } else if (m_missed > many && m_missed >= m_struck) {
    Tell(KnownSkills::Dodge, GetLocalizedValueFormat("battle_reason_missed", m_missed));
  } else if (isExplained) {
    const SkillDef* skill = Tables().SkillDefs[worst->first];
    Tell(worst->first, GetLocalizedValueFormat("battle_reason_blows", skill ? GetLocalizedValue(skill->localizedName) : "",
                                               worst->second.taken));
  }
  return isExplained;
}

void UIDefeatReason::Tell(int skill, const std::string& reason) {
  text->SetText(reason);
  SetImageWithSkillIcon_BySkillId_Async(picture, skill).Forget();
}
