#pragma once
#include "game/records/tables/IScaledDef.h"
#include "game/records/tables/NameHash.h"

/// Bits that say what a skill interrupts when it hits its target.
enum class InterruptFlags : uint32_t { None = 0, Cast = 1, Movement = 2, Attack = 4, Change = 8, Idle = 16 };
ENUM(InterruptFlags, None, Cast, Movement, Attack, Change, Idle)
/// Reads a number, a name, or several names: "Cast, Attack".
void ReadValue(JsonReader& reader, const Json& json, InterruptFlags& out);
inline Json WriteValue(const JsonChoices&, InterruptFlags in) {
  return NameOf(in).empty() ? Json(uint32_t(in)) : Json(NameOf(in));
}

enum class CastType { Default, DoubleTap };
ENUM(CastType, Default, DoubleTap)
inline Json WriteValue(const JsonChoices&, CastType in) { return NameOf(in); }

enum class TargetType { EnemySingle, EnemyAll, Self, AllySingle, AllyAll, Single, All };
ENUM(TargetType, EnemySingle, EnemyAll, Self, AllySingle, AllyAll, Single, All)
inline Json WriteValue(const JsonChoices&, TargetType in) { return NameOf(in); }

/// A skill. Members are named as in the table. Times are in seconds.
class SkillDef : public IScaledDef {
 public:
  int id = 0;
  std::string name;
  std::string localizedName;
  std::string localizedDescription;  // has placeholders with the parameters' names
  int points = 0;
  int mpCost = 0;
  bool isTurbo = false;        // whether each monster can use it only once in a battle
  bool infiniteTurbo = false;  // whether it can be used at once, and as often as one likes, though it is a turbo skill
  bool clampCastTime = false;  // whether casting it always takes a second or more
  float castTime = 0;
  CastType castType = CastType::Default;
  TargetType targetType = TargetType::EnemySingle;
  InterruptFlags interruptFlags = InterruptFlags::None;
  std::vector<InterruptFlags> interruptFlagsList;  // as in the table; see ProcessInterruptFlags()
  float attackTime = 0;
  float attackMomentPercent = 0;
  std::string buffName;
  std::string auxControllerScript;
  bool producesJumpSounds = true;

  int ID() const override { return id; }
  bool DoesDamage() const { return HasCustomData("damage"); }
  /// The id of the buff that the skill gives to its target, or 0.
  int buffDebuff() const { return buffName.empty() ? 0 : NameHash(buffName); }
  /// With several flags, true only if the skill has all of them.
  bool HasInterruptFlag(InterruptFlags flag) const { return (uint32_t(interruptFlags) & uint32_t(flag)) == uint32_t(flag); }
  void ProcessInterruptFlags();
  void SetCustomDataInt(const ParamKey& key, int value);
  int GetScaledCustomDataInt(const ParamKey& key, const AttributeLevels& monsterAttributes) const override;

  /// Gives the members of a record, or the values of a JSON object, by their names.
  template <class T, class V> static std::map<std::string, T> ToDictionary(const V& obj) {
    std::map<std::string, T> dictionary;
    ReadJson(WriteJson(obj), dictionary).ThrowIfAny();
    return dictionary;
  }

  DESCRIBE(SkillDef, IScaledDef,
           FIELDS(id, name, localizedName, localizedDescription, points, mpCost, isTurbo, infiniteTurbo, clampCastTime, castTime,
                  castType, targetType, interruptFlags, interruptFlagsList, attackTime, attackMomentPercent, buffName,
                  auxControllerScript, aiTags, producesJumpSounds))

 protected:
  std::string_view KindName() const override { return "skillDef"; }
};
