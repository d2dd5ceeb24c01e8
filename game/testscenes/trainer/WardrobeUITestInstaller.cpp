#include "game/testscenes/trainer/WardrobeUITestInstaller.h"

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "game/data/GameDataManager.h"

void WardrobeUITestInstaller::OnUpdate(float) {
  if (!m_menu || m_isOpening) return;
  if (Keys(KeyCode('g')).pressed) m_gender = m_gender == Gender::FEMALE ? Gender::MALE : Gender::FEMALE;
  if (Keys(KeyCode('c')).pressed)
    m_skinColorIndex = (m_skinColorIndex + 1) % int(GameDataManager::Instance().TrainerColorOptions->skinColorOptions.size());
  if (ChosenSkin() != player().CharacterConfig.Skin) OpenAgain().Forget();
}

Task<> WardrobeUITestInstaller::OpenAgain() {
  LogInfo("Skin changed");
  m_isOpening = true;
  co_await m_menu->CloseAll();
  co_await OpenScreenToBeTested();
  m_isOpening = false;
}
