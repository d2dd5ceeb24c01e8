#include "game/ui/trainer/WardrobeScreen/UIWardrobeScreen.h"

#include <algorithm>

#include "engine/device/App.h"
#include "game/data/TrainerItems.h"

Task<> UIWardrobeScreen::OnOpen() {
  m_gender = m_userData->CharacterConfig.Skin.gender;
  m_outfitConfig = Stored();
  m_isOpen = true;
  App().paused.Connect(this, [this](bool isPaused) {  // stores everything, as the phone may end the game without another event
    if (isPaused) SaveOutfitsIfNeeded();
  });
  ShowPresets();
  return panel().Begin(LookOfSlot(m_outfitConfig.SelectedOutfitIndex()));
}

void UIWardrobeScreen::OnClose() {
  App().paused.Disconnect(this);
  SaveOutfitsIfNeeded();
  m_isOpen = false;
}

const OutfitConfig& UIWardrobeScreen::Stored() const {
  const CharacterConfig& config = m_userData->CharacterConfig;
  return m_gender == Gender::FEMALE ? config.FemaleOutfitConfig : config.MaleOutfitConfig;
}

void UIWardrobeScreen::SaveOutfitsIfNeeded() {
  if (m_isOpen && m_userData && !(m_outfitConfig == Stored())) m_userData->SaveOutfitConfig(m_gender, m_outfitConfig);
}

WornLook UIWardrobeScreen::LookOfSlot(int presetSlot) const {
  return WornLook::Of(m_userData->CharacterConfig.Skin, *m_outfitConfig.Outfits()[size_t(presetSlot)]);
}

std::vector<TrainerPiece> UIWardrobeScreen::PiecesOf(const CategoryButton& category) const {
  std::vector<TrainerPiece> pieces = DressingScreen::PiecesOf(category);
  std::erase_if(pieces, [](const TrainerPiece& piece) { return !GetItemDef(piece.id); });
  std::ranges::stable_partition(pieces, [&](const TrainerPiece& piece) { return m_userData->UserOwnsItem(piece.id); });
  return pieces;
}

PieceState UIWardrobeScreen::StateOf(const TrainerPiece& piece) const {
  return m_userData->UserOwnsItem(piece.id) ? PieceState::Free : PieceState::Locked;
}

void UIWardrobeScreen::Choose(const TrainerPiece& piece) {
  WornLook look = panel().look();
  bool isOn = !look.Wears(piece);
  if (isOn)
    look.PutOn(piece);
  else
    look.TakeOff(piece.visual);
  m_outfitConfig.SetCurrentOutfit(std::make_shared<Outfit>(look.Outfit));
  panel().Wear(std::move(look), isOn ? piece.id : "");
  ShowPresets();
}

void UIWardrobeScreen::OnPresetButtonClicked(int presetSlot) {
  m_outfitConfig.SetSelectedOutfitIndex(presetSlot);
  panel().Wear(LookOfSlot(presetSlot));
  ShowPresets();
}

/// Each outfit's button shows its most striking garment.
void UIWardrobeScreen::ShowPresets() {
  for (int slot = 0; slot < int(m_presetSlotButtons.size()); slot++) {
    Button& button = *m_presetSlotButtons[size_t(slot)];
    button.SetInteractable(slot != m_outfitConfig.SelectedOutfitIndex());
    std::string shown;
    for (const char* kind : {"SHIRTS", "JACKETS"})
      for (const std::string& id : LookOfSlot(slot).Outfit.equippedClothes)
        if (FindVisual(id)->categoryTag == kind) shown = id;
    Ref<Image> picture = button.object->Find("Piece")->Get<Image>();
    ShowWhenLoaded(picture, GetThumbnailForClothing(shown)).Forget();
  }
}
