#pragma once
// How a trainer looks: the body, and what is worn. Stored, sent to peers and rendered in this one form.
#include <memory>
#include <stdexcept>

#include "engine/net/Wire.h"
#include "game/records/OptionalText.h"

enum class Gender { MALE, FEMALE };
ENUM(Gender, MALE, FEMALE)

/// The body. Ids are those of the trainer's visuals; the description's order is also the wire's.
struct Skin {
  Gender gender = Gender::FEMALE;
  int skinColorIndex = 0;
  OptionalText eyesId;
  int eyesColorIndex = 0;
  OptionalText eyebrowsId;
  OptionalText mouthId;
  OptionalText hairId;
  float kidAdultBlendFactor = 1;  // 0: the kid's shape, 1: the adult's

  /// Whether eyes, eyebrows, mouth and hair are all chosen.
  bool NotEmpty() const { return !eyesId.empty() && !eyebrowsId.empty() && !mouthId.empty() && !hairId.empty(); }
  bool operator==(const Skin&) const = default;
  DESCRIBE(Skin, Nothing,
           FIELDS(gender, skinColorIndex, eyesId, eyesColorIndex, eyebrowsId, mouthId, hairId, kidAdultBlendFactor))
};

/// What is worn together, as ids of garments. Screens that dress the trainer share it.
struct Outfit {
  std::vector<std::string> equippedClothes;
  bool NotEmpty() const { return !equippedClothes.empty(); }
  bool operator==(const Outfit&) const = default;
  DESCRIBE(Outfit, Nothing, FIELDS(equippedClothes))
};

struct InvalidOutfitIndexException : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// The outfits of one gender, and which of them is on.
class OutfitConfig {
 public:
  static constexpr int MAX_OUTFITS = 5;
  using Slots = std::array<std::shared_ptr<Outfit>, MAX_OUTFITS>;

  /// Five empty outfits.
  OutfitConfig();
  /// The copy has outfits of its own.
  OutfitConfig(const OutfitConfig& other);
  OutfitConfig& operator=(OutfitConfig other) noexcept;
  /// Shares the other's outfits from now on.
  void CopyFrom(const OutfitConfig& other);

  const Slots& Outfits() const { return m_outfits; }
  int SelectedOutfitIndex() const { return m_selectedOutfitIndex; }
  /// Indices are 0 to 4; any other throws InvalidOutfitIndexException, and nothing changes.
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

/// The whole look. A copy is independent.
struct CharacterConfig {
  ::Skin Skin;
  OutfitConfig MaleOutfitConfig;
  OutfitConfig FemaleOutfitConfig;

  /// What the skin's gender wears.
  std::shared_ptr<Outfit> GetCurrentOutfit() const;
  bool operator==(const CharacterConfig&) const = default;
};
