#pragma once
// How a trainer looks: the body and the clothes. This form is stored, sent to peers and drawn.
#include <memory>
#include <stdexcept>

#include "engine/net/Wire.h"
#include "game/records/OptionalText.h"

enum class Gender { MALE, FEMALE };
ENUM(Gender, MALE, FEMALE)

/// The body. Its ids are those of CharacterVisualDef. The members are sent in the order of their FIELDS.
struct Skin {
  Gender gender = Gender::FEMALE;
  int skinColorIndex = 0;
  OptionalText eyesId;
  int eyesColorIndex = 0;
  OptionalText eyebrowsId;
  OptionalText mouthId;
  OptionalText hairId;
  float kidAdultBlendFactor = 1;  // from 0 for a child's body to 1 for an adult's

  /// Whether eyes, eyebrows, mouth and hair have all been chosen.
  bool NotEmpty() const { return !eyesId.empty() && !eyebrowsId.empty() && !mouthId.empty() && !hairId.empty(); }
  bool operator==(const Skin&) const = default;
  DESCRIBE(Skin, Nothing,
           FIELDS(gender, skinColorIndex, eyesId, eyesColorIndex, eyebrowsId, mouthId, hairId, kidAdultBlendFactor))
};

/// The ids of the garments that a trainer wears together. Screens that dress the trainer share this.
struct Outfit {
  std::vector<std::string> equippedClothes;
  bool NotEmpty() const { return !equippedClothes.empty(); }
  bool operator==(const Outfit&) const = default;
  DESCRIBE(Outfit, Nothing, FIELDS(equippedClothes))
};

struct InvalidOutfitIndexException : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// The outfits for one gender, and which of them the trainer wears.
class OutfitConfig {
 public:
  static constexpr int MAX_OUTFITS = 5;
  using Slots = std::array<std::shared_ptr<Outfit>, MAX_OUTFITS>;

  /// Begins with five empty outfits.
  OutfitConfig();
  /// Copies the outfits, too, while CopyFrom() shares them.
  OutfitConfig(const OutfitConfig& other);
  OutfitConfig& operator=(OutfitConfig other) noexcept;
  /// Shares the outfits with the other one from now on.
  void CopyFrom(const OutfitConfig& other);

  const Slots& Outfits() const { return m_outfits; }
  int SelectedOutfitIndex() const { return m_selectedOutfitIndex; }
  /// Throws InvalidOutfitIndexException unless the index is 0 to 4.
  void SetSelectedOutfitIndex(int i);
  const std::shared_ptr<Outfit>& GetCurrentOutfit() const { return m_outfits[size_t(m_selectedOutfitIndex)]; }
  void SetCurrentOutfit(std::shared_ptr<Outfit> outfit) { SetOutfit(m_selectedOutfitIndex, std::move(outfit)); }
  void SetOutfit(int i, std::shared_ptr<Outfit> outfit);
  bool operator==(const OutfitConfig& other) const;

 private:
  static void ThrowIfIndexInvalid(int i);
  Slots m_outfits;
  int m_selectedOutfitIndex = 0;
};

/// A trainer's whole look. Copies don't share anything.
struct CharacterConfig {
  ::Skin Skin;
  OutfitConfig MaleOutfitConfig;
  OutfitConfig FemaleOutfitConfig;

  /// The outfit for the gender that the body has.
  std::shared_ptr<Outfit> GetCurrentOutfit() const;
  bool operator==(const CharacterConfig&) const = default;
};
