#include "game/unused/LocateTrainerLookAtTarget.h"

void LocateTrainerLookAtTarget::OnCreate() {
  if (!m_character) return;
  m_character->SizeChangeEvent.Connect(this, [this] { Locate(); });
  m_character->GenderChangeEvent.Connect(this, [this] { Locate(); });
}

void LocateTrainerLookAtTarget::Locate() {
  const Ref<Object>& option = m_character->Skin().gender == Gender::FEMALE ? femaleOption : maleOption;
  if (!option) return;
  Vec3 position = object->transform.position();
  object->transform.SetPosition({position.x, option->transform.position().y, position.z});
}
