#include "game/battle-view/hud/UICastBar.h"

#include "engine/base/Log.h"
#include "game/battle/monster/MonsterController.h"
#include "game/data/GameIcons.h"

void UICastBar::Open() {
  m_hasEnded = false;
  stateText->SetText("");
  skillText->object->SetActive(true);
  object->SetActive(true);
  UpdateValues();
  object->Get<ClipPlayer>()->Play("UIBarInit");
}

void UICastBar::Hide() {
  if (!m_hasEnded) object->SetActive(false);
}

void UICastBar::End(const char* clip) {
  if (IsHidden() || std::exchange(m_hasEnded, true)) return;
  object->Get<ClipPlayer>()->Play(clip);
}

void UICastBar::Complete() { End("UIBarCompletedFlash"); }

void UICastBar::Interrupt(const std::string& text) {
  if (IsHidden() || m_hasEnded) return;
  stateText->SetText(text);
  skillText->object->SetActive(false);
  End("UIBarInterrupted");
}

void UICastBar::OnUpdate(float seconds) {
  if (!m_hasEnded) return UIBar::OnUpdate(seconds);
  if (object->Get<ClipPlayer>()->Playing()) return;
  m_hasEnded = false;
  Hide();
}

void UICastBar::ShowSkill(const SkillControllerBase& skill) {
  bool isTurbo = skill.GetSkillCastIsTurbo();
  skillText->SetText(skill.GetDisplayableName());
  costText->SetText(std::to_string(skill.GetDisplayableMpCost()));
  turboFrame->SetActive(isTurbo);
  styleIcon->object->SetActive(isTurbo && skill.SkillIndex() == 3);
  if (styleIcon->object->activeSelf()) styleIcon->SetSprite(GetSpriteForStyle(skill.monster().Data().styleID));
  SetImageWithSkillIcon_ByIndex_Async(skillIcon, skill.GetDisplayableIconIndex_Cast()).Forget();
  PlaceMarks(skill);
}

void UICastBar::PlaceMarks(const SkillControllerBase& skill) {
  const SkillDef& def = *skill.SkillDefinition();
  bool isDoubleTap = def.castType == CastType::DoubleTap;
  minimumCharge->object->SetActive(isDoubleTap);
  perfectShot->object->SetActive(isDoubleTap);
  if (!isDoubleTap) return;
  if (!def.HasCustomData("middlePoint") || !def.HasCustomData("threshold"))
    LogError("SkillDef doesn't contain the required custom data for double tapped cast");
  auto value = [&](const ParamKey& key) { return def.HasCustomData(key) ? def.GetScaledCustomDataFloat(key, {}) : 0; };
  minimumCharge->SetFillAmount(value("cooldownPoint"));
  Object& perfect = *perfectShot->object;
  perfect.transform.SetLocalScale({value("threshold"), 1, 1});
  perfect.rect()->SetPosition({(value("middlePoint") - 0.5f) * perfect.parent()->rect()->width(), 0});
}
