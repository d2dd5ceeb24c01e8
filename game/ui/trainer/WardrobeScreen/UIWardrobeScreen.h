#pragma once
#include "game/ui/trainer/dressing/DressingScreen.h"

/// Lets the player arrange five outfits from the trainer's own clothes. Changes are stored however the screen is left.
class UIWardrobeScreen : public DressingScreen {
 public:
  std::vector<TrainerPiece> PiecesOf(const CategoryButton& category) const override;
  PieceState StateOf(const TrainerPiece& piece) const override;
  void Choose(const TrainerPiece& piece) override;
  bool IsTakenOff(const TrainerPiece& piece) const override { return Wears(piece); }
  void OnPresetButtonClicked(int presetSlot);

 protected:
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  WornLook LookOfSlot(int presetSlot) const;
  void ShowPresets();
  const OutfitConfig& Stored() const;
  void SaveOutfitsIfNeeded();

  std::vector<Ref<Button>> m_presetSlotButtons;
  OutfitConfig m_outfitConfig;  // as the player has chosen them here
  Gender m_gender = Gender::FEMALE;
  bool m_isOpen = false;
  COMPONENT(UIWardrobeScreen, DressingScreen, FIELDS(m_presetSlotButtons) CALLS(OnPresetButtonClicked))
};
