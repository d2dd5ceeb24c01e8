#pragma once
#include "game/ui/trainer/dressing/DressingScreen.h"

/// Lets a new player create a trainer. Each gender keeps its look while the player changes between them.
class UITutorialSkinCustomizationScreen : public DressingScreen {
 public:
  void Choose(const TrainerPiece& piece) override;

 protected:
  Task<> OnOpen() override;
  WornLook LookAs(Gender gender) const override;

 private:
  std::map<Gender, WornLook> m_looks;
  COMPONENT(UITutorialSkinCustomizationScreen, DressingScreen)
};
