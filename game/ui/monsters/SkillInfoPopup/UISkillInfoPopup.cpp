#include "game/ui/monsters/SkillInfoPopup/UISkillInfoPopup.h"

#include <algorithm>

#include "game/base/AudioManager.h"
#include "game/base/DataKeys.h"
#include "game/data/GameDataManager.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"
#include "game/data/SkillDescriptions.h"
#include "game/ui/framework/layer/Toasts.h"

namespace {
constexpr float heightWithPrice = 700, heightWithout = 540;
}

Task<> UISkillInfoPopup::OnOpen() {
  const MonsterData& monster = *m_model->MonsterData;
  const SkillDef& skill = *Tables().SkillDefs[m_model->SkillId];
  auto requirement = std::ranges::find_if(Tables().MonsterSkillDefs, [&](const MonsterSkillDef& def) {
    return def.MonsterRaceID == monster.monsterRaceID.text() && def.SkillId == skill.id;
  });
  skillName->SetText(GetLocalizedValue(skill.localizedName));
  attributeIcon->SetSprite(GetIconForAttribute(skill.attribute));
  attributeName->SetText(GetLocalizedValue(NameOf(skill.attribute)));
  description->SetText(GetSkillDescription(skill, monster.attributeLevels));
  castTime->SetText(skill.castTime == 0 ? "-" : WithLocalDecimals(FormatText("{0:0.#} s", skill.castTime)));
  energyCost->SetText(skill.mpCost == 0 ? "-" : std::to_string(skill.mpCost));
  std::string grows = GetSkillGrowth(skill);
  growthPanel->SetActive(!grows.empty());
  growth->SetText(grows);
  bool isForSale = requirement != Tables().MonsterSkillDefs.end() && requirement->Price > 0 &&
                   requirement->MinLevel <= monster.level && !monster.HasLearnedSkill(skill.id);
  buyButton->object->SetActive(isForSale);
  buyButton->SetInteractable(true);
  window->rect()->SetSize(1, isForSale ? heightWithPrice : heightWithout);
  if (isForSale) price->Show(PlayfabKeys::CURRENCY_NAME_GOLD, requirement->Price);
  return SetImageWithSkillIcon_BySkillId_Async(icon, skill.id);
}

Task<> UISkillInfoPopup::Learn() {
  if (!price->CanPay()) co_return;
  buyButton->SetInteractable(false);
  Task<bool> learning = m_learnSkillService->LearnSkill(m_model->MonsterData, m_model->SkillId);
  std::optional<bool> hasLearned = co_await Ask(learning);
  if (hasLearned.value_or(false)) {
    m_audio->PlayOneShot("LevelCompleted");
    co_return TriggerClose();
  }
  buyButton->SetInteractable(true);
  if (hasLearned) UISystem::ShowToast(GetLocalizedValue("service_failed"));  // otherwise Ask() has already told the player
}
