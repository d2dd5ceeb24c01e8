#pragma once
#include "game/ui/trainer/dressing/DressingScreen.h"

/// A new player's trainer. Who tries the other gender finds both as they were left.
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
