#pragma once
#include "game/ui/trainer/dressing/DressingScreen.h"

/// Five outfits of what the player owns. They are kept however the screen is left, and so is which of them is worn.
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
  OutfitConfig m_outfitConfig;  // as chosen here
  Gender m_gender = Gender::FEMALE;
  bool m_isOpen = false;
  COMPONENT(UIWardrobeScreen, DressingScreen, FIELDS(m_presetSlotButtons) CALLS(OnPresetButtonClicked))
};
