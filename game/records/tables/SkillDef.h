#pragma once
#include "game/records/tables/IScaledDef.h"
#include "game/records/tables/NameHash.h"

/// Bits that say when a skill interrupts its target.
enum class InterruptFlags : uint32_t { None = 0, Cast = 1, Movement = 2, Attack = 4, Change = 8, Idle = 16 };
ENUM(InterruptFlags, None, Cast, Movement, Attack, Change, Idle)
/// A number, a name, or several names: "Cast, Attack".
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

/// One skill. Members are named like the table's; times are in seconds.
class SkillDef : public IScaledDef {
 public:
  int id = 0;
  std::string name;
  std::string localizedName;
  std::string localizedDescription;  // its holes are named like the parameters
  int points = 0;
  int mpCost = 0;
  bool isTurbo = false;        // usable once a battle and monster
  bool infiniteTurbo = false;  // stays usable after a turbo was used
  bool clampCastTime = false;  // never casts in less than a second
  float castTime = 0;
  CastType castType = CastType::Default;
  TargetType targetType = TargetType::EnemySingle;
  InterruptFlags interruptFlags = InterruptFlags::None;
  std::vector<InterruptFlags> interruptFlagsList;  // how the table gives them
  float attackTime = 0;
  float attackMomentPercent = 0;
  std::string buffName;
  std::string auxControllerScript;
  bool producesJumpSounds = true;

  int ID() const override { return id; }
  bool DoesDamage() const { return HasCustomData("damage"); }
  /// The id of the buff that the skill applies, 0 for none.
  int buffDebuff() const { return buffName.empty() ? 0 : NameHash(buffName); }
  /// True when every bit is set.
  bool HasInterruptFlag(InterruptFlags flag) const { return (uint32_t(interruptFlags) & uint32_t(flag)) == uint32_t(flag); }
  /// Adds the listed flags to interruptFlags.
  void ProcessInterruptFlags();
  void SetCustomDataInt(const ParamKey& key, int value);
  int GetScaledCustomDataInt(const ParamKey& key, const AttributeLevels& monsterAttributes) const override;

  /// Turns a record or a parameter into the map of its members.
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
