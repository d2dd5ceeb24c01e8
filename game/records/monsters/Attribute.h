#pragma once
#include <array>
#include <cmath>
#include <map>

#include "engine/base/Json.h"
#include "engine/base/Number.h"

/// The element of monsters and skills.
enum class Attribute {
  Normal,
  Fire,
  Water,
  Plant,
  Wind,
  Food,
  Evil,
  Light,
  Rainbow,
  Astral,
  Mind,
  Electric,
  Fighter,
  Rock,
  Ki,
  Bug
};
ENUM(Attribute, Normal, Fire, Water, Plant, Wind, Food, Evil, Light, Rainbow, Astral, Mind, Electric, Fighter, Rock, Ki, Bug)
inline Json WriteValue(const JsonChoices&, Attribute in) { return NameOf(in).empty() ? Json(int(in)) : Json(NameOf(in)); }

/// All attributes; an attribute's number is its index here.
inline constexpr auto AttributesArray = [] {
  std::array<Attribute, 16> all{};
  for (size_t i = 0; i < all.size(); i++) all[i] = Attribute(i);
  return all;
}();

/// A whole number with bonuses. A `bonusPercent` of 0.1 adds 10 %.
struct ModifiableIntStat {
  int baseValue = 0;
  int bonus = 0;
  float bonusPercent = 0;

  ModifiableIntStat() = default;
  explicit ModifiableIntStat(int value) : baseValue(value) {}
  void SetBaseValue(int value) { baseValue = value; }
  void AddBonusAbsolute(int value) { bonus = WrapAdd(bonus, value); }
  void AddBonusPercent(float percent) { bonusPercent += percent; }
  /// Never below 0. Each step is rounded to a float, because peers compute it like that.
  int GetTotalValue() const {
    float scaled = (1 + bonusPercent) * float(baseValue);
    float total = scaled + float(bonus);
    return std::max(0, FloorToInt(total));
  }
  bool operator==(const ModifiableIntStat&) const = default;
  DESCRIBE(ModifiableIntStat, Nothing, FIELDS(baseValue, bonus, bonusPercent))
};

struct ModifiableFloatStat {
  float baseValue = 0;
  float bonus = 0;
  float bonusPercent = 0;

  ModifiableFloatStat() = default;
  explicit ModifiableFloatStat(float value) : baseValue(value) {}
  void SetBaseValue(float value) { baseValue = value; }
  void AddBonusAbsolute(float value) { bonus += value; }
  void AddBonusPercent(float percent) { bonusPercent += percent; }
  float GetTotalValue() const {
    float scaled = baseValue * (1 + bonusPercent);
    return std::max(0.0f, bonus + scaled);
  }
  bool operator==(const ModifiableFloatStat&) const = default;
  DESCRIBE(ModifiableFloatStat, Nothing, FIELDS(baseValue, bonus, bonusPercent))
};

/// A monster's level in each attribute, sorted by the attributes' numbers.
using AttributeLevels = std::map<Attribute, ModifiableIntStat>;
