#pragma once
#include "game/records/tables/IScaledDef.h"
#include "game/records/tables/NameHash.h"

/// One buff or debuff. Members are named like the table's; times are in seconds.
class BuffDef : public IScaledDef {
 public:
  std::string name;
  bool hidden = false;
  bool removableWithChange = true;
  bool stackable = true;
  bool removableWithSkill = true;
  std::string iconText;
  std::string tag;
  float lifeTimeInSecs = 0;  // 0: stays
  float timeStepInSecs = 0;
  bool delayFirstStep = false;
  bool isDebuff = false;
  int maxBufflevel = 0;
  std::string buffProducedName;                                           // follows when this one expires
  std::map<std::string, std::vector<float>, std::less<>> perLevelParams;  // a value for each level of the buff

  /// Peers know the buff by it.
  int ID() const override { return GenerateIdFromName(name); }
  static constexpr int GenerateIdFromName(std::string_view name) { return NameHash(name); }

  std::string GetCustomDataString(const ParamKey& key) const override;
  /// None for a missing key.
  std::optional<std::vector<std::string>> GetCustomDataStringList(const ParamKey& key) const;
  int GetScaledCustomDataInt(const ParamKey& key, const AttributeLevels& monsterAttributes) const override;
  /// The first level's value below level 1, the last one's above the list; 0 for a missing key.
  float GetCustomDataForLevel(std::string_view key, int buffLevel) const;
  float GetScaledCustomDataForLevel(std::string_view key, const AttributeLevels& monsterAttributes, int buffLevel) const;

  DESCRIBE(BuffDef, IScaledDef,
           FIELDS(name, hidden, removableWithChange, stackable, removableWithSkill, iconText, tag, lifeTimeInSecs, timeStepInSecs,
                  delayFirstStep, isDebuff, maxBufflevel, buffProducedName, perLevelParams))

 protected:
  std::string_view KindName() const override { return "buffDebuffData"; }
};
