#include "game/ui/trainer/CharacterCreationScreen/UITutorialSkinCustomizationScreen.h"

#include "game/data/GameDataManager.h"

Task<> UITutorialSkinCustomizationScreen::OnOpen() {
  m_looks.clear();
  const Skin& stored = m_userData->CharacterConfig.Skin;
  return panel().Begin(WornLook::Of(stored.NotEmpty() ? stored : GameDataManager::Instance().Defaults->Skin_Female, {}));
}

void UITutorialSkinCustomizationScreen::Choose(const TrainerPiece& piece) {
  m_looks[panel().look().Skin.gender] = panel().look();
  DressingScreen::Choose(piece);
  m_userData->CharacterConfig.Skin = panel().look().Skin;  // stays even if the connection is lost
}

WornLook UITutorialSkinCustomizationScreen::LookAs(Gender gender) const {
  auto left = m_looks.find(gender);
  return left == m_looks.end() ? panel().look().As(gender) : left->second;
}
