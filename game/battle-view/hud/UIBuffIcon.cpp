#include "game/battle-view/hud/UIBuffIcon.h"

#include "engine/animation/Tween.h"
#include "game/battle/monster/MonsterController.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"

void UIBuffIcon::Initialize(MonsterController& monster, BuffControllerBase& buff) {
  Show(buff);
  auto changed = [this](BuffControllerBase& other) {
    if (!(m_buff == &other)) return;
    ShowLevel();
    CancelTweens(*object);  // otherwise it would grow from the size that it has in the middle of the last jump
    object->transform.SetLocalScale(Vec3(1));
    ScaleTo(*object, Vec3(1.25f), 0.12f).ThereAndBack();
  };
  for (Signal<BuffControllerBase&>* event : {&monster.BuffRestartedEvent, &monster.BuffLevelCustomUpdatedEvent}) {
    event->Disconnect(this);
    event->Connect(this, changed);
  }
  monster.BuffEndedEvent.Disconnect(this);
  monster.BuffEndedEvent.Connect(this, [this](BuffControllerBase& other) {
    if (m_buff == &other) object->SetActive(false);
  });
}

void UIBuffIcon::Show(const BuffControllerBase& buff) {
  if (m_buff == &buff) return ShowLevel();
  m_buff = &buff;
  m_hasBuff = true;
  const BuffDef& def = *buff.Def();
  object->Get<Image>()->SetSprite(def.isDebuff ? bad : good);
  iconText->SetText(def.iconText.empty() ? "" : GetLocalizedValue(def.iconText));
  ShowLevel();
  for (const Ref<Image>& image : {buffIconImage, timerBarIconImage}) SetImageWithBuffIcon_ByIndex_Async(image, def.icon).Forget();
}

void UIBuffIcon::ShowLevel() { levelText->SetText(m_buff->BuffLevel > 0 ? std::to_string(m_buff->BuffLevel) : ""); }

void UIBuffIcon::OnUpdate(float) {
  if (!m_hasBuff) return;
  if (!m_buff) return object->SetActive(false);  // the buff's monster has gone, and the buff with it
  float total = m_buff->TotalLifetime();
  timerBarIconImage->SetFillAmount(total > 0 ? m_buff->LifeTimeRemaining() / total : 1);
}
