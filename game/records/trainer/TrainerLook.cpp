#include "game/records/trainer/TrainerLook.h"

OutfitConfig::OutfitConfig() {
  for (auto& outfit : m_outfits) outfit = std::make_shared<Outfit>();
}

OutfitConfig::OutfitConfig(const OutfitConfig& other) : m_selectedOutfitIndex(other.m_selectedOutfitIndex) {
  for (size_t i = 0; i < m_outfits.size(); i++) m_outfits[i] = std::make_shared<Outfit>(*other.m_outfits[i]);
}

OutfitConfig& OutfitConfig::operator=(OutfitConfig other) noexcept {
  CopyFrom(other);
  return *this;
}

void OutfitConfig::CopyFrom(const OutfitConfig& other) {
  m_outfits = other.m_outfits;
  m_selectedOutfitIndex = other.m_selectedOutfitIndex;
}

void OutfitConfig::ThrowIfIndexInvalid(int i) {
  if (i >= MAX_OUTFITS)
    throw InvalidOutfitIndexException("The selected outfit index (" + std::to_string(i) + ") must be less than the maximum (" +
                                      std::to_string(MAX_OUTFITS) + ")");
  if (i < 0) throw InvalidOutfitIndexException("The selected outfit index (" + std::to_string(i) + ") must be greater than 0");
}

void OutfitConfig::SetSelectedOutfitIndex(int i) {
  ThrowIfIndexInvalid(i);
  m_selectedOutfitIndex = i;
}

void OutfitConfig::SetOutfit(int i, std::shared_ptr<Outfit> outfit) {
  ThrowIfIndexInvalid(i);
  m_outfits[size_t(i)] = outfit ? std::move(outfit) : std::make_shared<Outfit>();
}

bool OutfitConfig::operator==(const OutfitConfig& other) const {
  auto same = [](auto& a, auto& b) { return *a == *b; };
  return m_selectedOutfitIndex == other.m_selectedOutfitIndex && std::ranges::equal(m_outfits, other.m_outfits, same);
}

std::shared_ptr<Outfit> CharacterConfig::GetCurrentOutfit() const {
  switch (Skin.gender) {
    case Gender::MALE: return MaleOutfitConfig.GetCurrentOutfit();
    case Gender::FEMALE: return FemaleOutfitConfig.GetCurrentOutfit();
  }
  return nullptr;
}
