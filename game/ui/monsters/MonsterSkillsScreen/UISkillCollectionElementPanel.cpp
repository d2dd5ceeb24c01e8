#include "game/ui/monsters/MonsterSkillsScreen/UISkillCollectionElementPanel.h"

#include "engine/ui/controls/Button.h"
#include "game/base/DataKeys.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/framework/widgets/CustomButton.h"

namespace {
bool Wears(const MonsterData& monster, int skill) {
  for (int slot = 0; slot < 4; slot++)
    if (monster.GetSkill(slot) == skill) return true;
  return false;
}
}  // namespace

bool UISkillCollectionElementPanel::IsTurbo() const {
  const SkillDef* skill = Tables().SkillDefs[SkillID()];
  return skill ? skill->isTurbo : isTurboSlot;
}

UISkillCollectionElementPanel::States UISkillCollectionElementPanel::StateFor(const SkillCollectionData& data) const {
  const MonsterData& monster = *data.monsterData;
  if (monster.level < data.skillInfo->MinLevel) return States::LOCKED;
  if (data.skillInfo->Price > 0 && !monster.HasLearnedSkill(data.skillInfo->SkillId)) return States::BUYABLE;
  return data.isInPool && Wears(monster, data.skillInfo->SkillId) ? States::EQUIPPED : States::AVAILABLE;
}

Task<> UISkillCollectionElementPanel::SetData(CollectionData data) {
  UICollectionElementPanel::SetData(data).Forget();
  auto shown = std::dynamic_pointer_cast<SkillCollectionData>(data);
  m_info = shown ? shown->skillInfo : nullptr;
  m_monster = shown ? shown->monsterData : nullptr;
  m_currentState = m_info ? StateFor(*shown) : States::HIDDEN;
  SetAsUnlocked();
  EnableInteraction();
  EnableDrag();
  icon->object->SetActive(m_info);
  turboFrame->SetActive(IsTurbo());
  if (empty) empty->SetActive(!m_info);
  lockOverlay->SetActive(m_currentState == States::LOCKED);
  price->object->SetActive(m_currentState == States::BUYABLE);
  equipped->SetActive(m_currentState == States::EQUIPPED);
  if (m_currentState == States::EQUIPPED) DisableInteraction(true);
  if (m_currentState == States::LOCKED) DisableInteraction(false);
  object->Get<Button>()->SetInteractable(IsInteractable());
  if (m_currentState != States::AVAILABLE) DisableDrag();
  if (!m_info) return DoneTask();
  levelText->SetText(std::to_string(m_info->MinLevel));
  if (m_currentState == States::BUYABLE) price->Show(PlayfabKeys::CURRENCY_NAME_GOLD, m_info->Price);
  return SetImageWithSkillIcon_BySkillId_Async(icon, m_info->SkillId);
}

bool UISkillCollectionElementPanel::AcceptsDropFrom(UICollectionElementPanel& dropped) {
  auto* other = dynamic_cast<UISkillCollectionElementPanel*>(&dropped);
  return other && m_currentState != States::BUYABLE && m_currentState != States::LOCKED && IsTurbo() == other->IsTurbo();
}

void UISkillCollectionElementPanel::OnClick(const PointerEvent&) {
  if (!m_info) return;
  if (IsInteractable()) return m_gameUIFacade->OpenSkillInfoPopup(m_monster, m_info->SkillId);
  object->Get<PressFeedback>()->Refuse();
  if (m_currentState == States::LOCKED) UISystem::ShowToast(GetLocalizedValueFormat("monster_from_level", m_info->MinLevel));
}
