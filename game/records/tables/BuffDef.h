#pragma once
#include "game/records/tables/IScaledDef.h"
#include "game/records/tables/NameHash.h"

/// A buff or debuff. Members are named as in the table. Times are in seconds.
class BuffDef : public IScaledDef {
 public:
  std::string name;
  bool hidden = false;
  bool removableWithChange = true;
  bool stackable = true;
  bool removableWithSkill = true;
  std::string iconText;
  std::string tag;
  float lifeTimeInSecs = 0;  // 0 if it never ends
  float timeStepInSecs = 0;
  bool delayFirstStep = false;
  bool isDebuff = false;
  int maxBufflevel = 0;
  std::string buffProducedName;                                           // the buff that begins when this one ends
  std::map<std::string, std::vector<float>, std::less<>> perLevelParams;  // each parameter has a value for each level of the buff

  /// Peers use this id for the buff.
  int ID() const override { return GenerateIdFromName(name); }
  static constexpr int GenerateIdFromName(std::string_view name) { return NameHash(name); }

  std::string GetCustomDataString(const ParamKey& key) const override;
  /// Empty if there is no such parameter.
  std::optional<std::vector<std::string>> GetCustomDataStringList(const ParamKey& key) const;
  int GetScaledCustomDataInt(const ParamKey& key, const AttributeLevels& monsterAttributes) const override;
  /// Below level 1 the first value counts, and above the list the last one. 0 if there is no such parameter.
  float GetCustomDataForLevel(std::string_view key, int buffLevel) const;
  float GetScaledCustomDataForLevel(std::string_view key, const AttributeLevels& monsterAttributes, int buffLevel) const;

  DESCRIBE(BuffDef, IScaledDef,
           FIELDS(name, hidden, removableWithChange, stackable, removableWithSkill, iconText, tag, lifeTimeInSecs, timeStepInSecs,
                  delayFirstStep, isDebuff, maxBufflevel, buffProducedName, perLevelParams))

 protected:
  std::string_view KindName() const override { return "buffDebuffData"; }
};
