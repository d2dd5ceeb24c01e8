#include "game/battle-view/hud/UISkillButton.h"

#include "game/base/AudioManager.h"
#include "game/battle-view/BattleSounds.h"
#include "game/battle/Player.h"
#include "game/battle/monster/MonsterController.h"
#include "game/data/GameDataManager.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/layer/Tooltips.h"

namespace {
constexpr Colour plain{1, 1, 1, 1}, greyFrame{0.6f, 0.56f, 0.66f, 1}, greyIcon{0.64f, 0.59f, 0.69f, 1},
    busyIcon{0.79f, 0.75f, 0.82f, 1};
}

void UISkillButton::Init(Player& player) {
  m_player = &player;
  MonsterController& monster = *player.Monster();
  monster.monsterReloadedEvent.Connect(this, [this] {
    UITooltipSystem::Hide();  // it may tell of the last monster's turbo
    ShowSkill();
  });
  monster.monsterSkillStatsModifiedEvent.Connect(this, [this](int slot) {
    if (slot == SkillIndex()) ShowSkill();
  });
  // These icons stay until the skill itself has another one.
  monster.OnIconFakedEvent.Connect(this, [this](int slot, int icon) {
    if (slot == SkillIndex()) SetImageWithSkillIcon_ByIndex_Async(m_SkillIcon, icon).Forget();
  });
  monster.OnIconFakedToSkillEvent.Connect(this, [this](int slot, int skill) {
    if (slot == SkillIndex()) SetImageWithSkillIcon_BySkillId_Async(m_SkillIcon, skill).Forget();
  });
  ShowSkill();
}

SkillControllerBase* UISkillButton::Skill() const {
  SkillControllerBase* skill = m_player && m_player->Monster() ? m_player->Monster()->GetSkill(SkillIndex()) : nullptr;
  return skill && skill->SkillDefinition() ? skill : nullptr;
}

void UISkillButton::ShowSkill() {
  SkillControllerBase* skill = Skill();
  object->Get<Button>()->SetInteractable(skill != nullptr);
  m_CostPanel->object->SetActive(skill != nullptr);
  if (!skill && std::exchange(m_look, {})) Show({});  // so that nothing of the last skill is left
  int icon = skill ? skill->GetDisplayableIconIndex_Button() : -1;
  if (std::exchange(m_prevSkillIconIndex, icon) != icon) SetImageWithSkillIcon_ByIndex_Async(m_SkillIcon, icon).Forget();
  if (skill) mpCostText->SetText(std::to_string(skill->ModifiableMpCost()));
  if (!m_MonsterStyleIcon) return;
  int style = skill && skill->IsTurbo() ? skill->monster().Data().styleID : -1;
  m_MonsterStyleIcon->object->SetActive(style >= 0);
  if (style >= 0) m_MonsterStyleIcon->SetSprite(GetSpriteForStyle(style));
}

/// The share of the icon that is covered, because the skill isn't ready yet.
float UISkillButton::VeilOf(const SkillControllerBase& skill) const {
  const MonsterController& monster = skill.monster();
  const SkillDef& def = *skill.SkillDefinition();
  if (def.castType == CastType::DoubleTap && skill.CurrentState() == SkillStates::CASTING) return 0;
  if (skill.IsTurbo() && !def.infiniteTurbo) {
    if (monster.Data().statistics.turboUsed) return 1;
    if (monster.StyleProgress() < 1) return 1 - monster.StyleProgress();
  }
  int cost = skill.ModifiableMpCost();
  return cost > 0 ? 1 - Clamp01(monster.CurMP() / float(cost)) : 0;
}

UISkillButton::Look UISkillButton::LookOf(const SkillControllerBase& skill, float veil) const {
  const MonsterController& monster = skill.monster();
  SkillAvailability availability = skill.CanBeUsed();
  Look look;
  look.isUsable = availability == SkillAvailability::AVAILABLE && m_player->InputEnabled();
  look.isBlocked = availability == SkillAvailability::PREVENTED_BY_BUFF || availability == SkillAvailability::PREVENTED_BY_SKILL;
  look.isCasting = monster.CurrentStateTag() == StateTags::CAST && monster.CurrentSkillIndex() == skill.SkillIndex();
  look.isBusy = availability == SkillAvailability::MONSTER_NOT_IDLE && !look.isCasting;
  look.isCharged = veil == 0;
  look.isTurboReady = skill.SkillDefinition()->infiniteTurbo ||
                      (skill.IsTurbo() && monster.StyleProgress() == 1 && !monster.Data().statistics.turboUsed);
  return look;
}

void UISkillButton::OnUpdate(float) {
  SkillControllerBase* skill = Skill();
  if (!skill) return m_player ? m_Overlay->SetFillAmount(0) : void();
  if (skill->GetDisplayableIconIndex_Button() != m_prevSkillIconIndex) ShowSkill();
  float veil = VeilOf(*skill);
  m_Overlay->SetFillAmount(veil);
  Look look = LookOf(*skill, veil);
  const MonsterController& monster = skill->monster();
  if (look.isCasting && monster.totalCastTime > 0) m_castDone->SetFillAmount(1 - monster.CastTimer() / monster.totalCastTime);
  if (look.isBlocked) ShowCause();
  if (look.isUsable && !std::exchange(m_wasAvailable, look.isUsable)) ScaleTo(*object, Vec3(1.075f), 0.1f).ThereAndBack();
  m_wasAvailable = look.isUsable;
  if (look == m_look) return;
  if (look.isTurboReady && m_look && !m_look->isTurboReady && m_TurboGlowEffect) {
    PlayBattleSound("TurboReady");
    UITooltipSystem::Hide();  // it may still say why the skill can't be used
  }
  m_look = look;
  Show(look);
}

void UISkillButton::Show(const Look& look) {
  bool isLit = look.isCasting || (look.isCharged && !look.isBlocked && !look.isBusy);
  m_SkillIconFrame->SetColor(isLit ? plain : greyFrame);
  m_SkillIcon->SetColor(isLit ? plain : look.isBusy && look.isCharged ? busyIcon : greyIcon);
  m_CostPanel->SetSprite(look.isCharged ? m_costOn : m_costOff);
  m_UnavailableCrossIcon->SetActive(look.isBlocked);
  m_cause->object->SetActive(look.isBlocked);
  m_castRing->SetActive(look.isCasting);
  if (m_TurboGlowEffect) m_TurboGlowEffect->SetActive(look.isTurboReady && look.isCharged && !look.isBlocked);
}

void UISkillButton::ShowCause() {
  for (auto& buff : m_player->Monster()->Buffs().All())
    if (!buff->CanUseSkill(SkillIndex(), 0) || (Skill()->Runs() && !buff->CanMove())) return m_cause->Show(*buff);
}

namespace {
std::string WhyNoTurbo(const MonsterDataInBattle& monster) {
  const BattleStyleDef* style = Tables().BattleStyleDefs[monster.styleID];
  return GetLocalizedValue(monster.statistics.turboUsed || !style ? "battle_turbo_used" : style->description);
}
}  // namespace

void UISkillButton::OnClick() {
  SkillControllerBase* skill = Skill();
  SkillAvailability availability = skill ? skill->CanBeUsed() : SkillAvailability::NULL_SKILL;
  if (availability == SkillAvailability::AVAILABLE) return OnUseSkill(SkillIndex());
  if (m_hop.Running()) return;
  AudioManager::Instance().PlayOneShot("SkillUnavailable");
  if (!skill) return;
  // A small jump of the cost or of the style's icon shows what is missing.
  bool lacksStyle = availability == SkillAvailability::IS_TURBO_NOT_READY && m_MonsterStyleIcon;
  m_hop = ScaleTo(lacksStyle ? *m_MonsterStyleIcon->object : *m_CostPanel->object, Vec3(1.6f), 0.12f);
  m_hop.ThereAndBack();
  if (lacksStyle) object->Below<ShowTooltip>()->ShowCustomText(WhyNoTurbo(skill->monster().Data()));
}
