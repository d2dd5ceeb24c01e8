#include "game/ui/trainer/CharacterCreationScreen/UITutorialSkinCustomizationScreen.h"

#include "game/data/GameDataManager.h"

Task<> UITutorialSkinCustomizationScreen::OnOpen() {
  m_looks.clear();
  return panel().Begin(WornLook::Of(GameDataManager::Instance().Defaults->Skin_Female, {}));
}

void UITutorialSkinCustomizationScreen::Choose(const TrainerPiece& piece) {
  m_looks[panel().look().Skin.gender] = panel().look();
  DressingScreen::Choose(piece);
}

WornLook UITutorialSkinCustomizationScreen::LookAs(Gender gender) const {
  auto left = m_looks.find(gender);
  return left == m_looks.end() ? panel().look().As(gender) : left->second;
}
