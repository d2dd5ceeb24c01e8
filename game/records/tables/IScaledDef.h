#pragma once
#include <algorithm>
#include <memory>

#include "game/records/monsters/Attribute.h"
#include "game/records/tables/MovementParams.h"

/// The name of a parameter of a skill or buff. If it is written out in the code, the compiler computes its hash.
struct ParamKey {
  std::string_view name;
  uint64_t hash;

  consteval ParamKey(const char* name) : ParamKey(std::string_view(name)) {}
  ParamKey(const std::string& name) : ParamKey(std::string_view(name)) {}
  constexpr ParamKey(std::string_view name) : name(name), hash(14695981039346656037u) {
    for (char c : name) hash = (hash ^ uint8_t(c)) * 1099511628211u;
  }
};

/// Raises a parameter with each level that the monster has in an attribute.
struct AttributeScaledParam {
  std::string paramName;
  std::string localizedParamName;
  Attribute attribute = Attribute::Normal;
  float perLevelScaleAbs = 0;
  float perLevelScalePctg = 0;  // a share that is added at each level: 0.1 multiplies by 1.1 each time
  bool forcePercentCharacter = false;
  bool operator==(const AttributeScaledParam&) const = default;
  DESCRIBE(AttributeScaledParam, Nothing,
           FIELDS(paramName, localizedParamName, attribute, perLevelScaleAbs, perLevelScalePctg, forcePercentCharacter))
};

/// How a value grows with each level of an attribute.
struct ParamScaling {
  Attribute attribute = Attribute::Normal;
  float perLevelAbs = 0;
  float perLevelPctg = 0;
  ParamScaling() = default;
  explicit ParamScaling(const AttributeScaledParam& param)
      : attribute(param.attribute), perLevelAbs(param.perLevelScaleAbs), perLevelPctg(param.perLevelScalePctg) {}
  /// How often the value grows: the monster's level in the attribute, with its bonuses.
  int LevelsOf(const AttributeLevels& monsterAttributes) const;
  float Apply(float value, const AttributeLevels& monsterAttributes) const;
};

/// The parameters of a skill or buff. They are parsed only once, because battles read them in every frame.
class DefParams {
 public:
  struct Value {
    uint64_t key = 0;
    float number = 0;
    int whole = 0;          // the number rounded; a half goes to the even neighbour
    bool isNumber = false;  // also true for true and false
    ParamScaling scaling;   // does nothing if the parameter isn't scaled
  };
  DefParams(const Json& values, const std::vector<AttributeScaledParam>& scalings);
  const Value* Find(const ParamKey& key) const {
    for (const Value& value : m_values)
      if (value.key == key.hash) return &value;
    return nullptr;
  }
  /// True only the first time for each key, so that an error isn't logged in every frame.
  bool IsNews(const ParamKey& key);

 private:
  std::vector<Value> m_values;
  std::vector<uint64_t> m_reported;
};

/// A value that is made when it is first needed. Copies don't share it, but make their own.
template <class T> class MadeOnce {
 public:
  MadeOnce() = default;
  MadeOnce(const MadeOnce&) {}
  MadeOnce& operator=(const MadeOnce&) {
    Reset();
    return *this;
  }
  void Reset() { m_value.reset(); }
  template <class... A> T& Get(const A&... from) const {
    if (!m_value) m_value = std::make_unique<T>(from...);
    return *m_value;
  }

 private:
  mutable std::unique_ptr<T> m_value;
};

/// What skills and buffs have in common. All parameters are parsed when the first is read, so later changes to `custom` or `ai`
/// have no effect.
class IScaledDef {
 public:
  Attribute attribute = Attribute::Normal;
  MovementType movementType = MovementType::Insta;
  ProjectileMovementParams projectileMovementParams;
  MovementParams movementParams;
  std::string fxName;
  std::string controllerScript;  // the class that the battle creates for it
  int icon = 0;
  std::vector<std::string> aiTags;
  std::vector<AttributeScaledParam> attributeScaledParams;
  Json custom = Json::Object();
  Json ai = Json::Object();

  IScaledDef() = default;
  IScaledDef(const IScaledDef&) = default;
  IScaledDef(IScaledDef&&) = default;
  IScaledDef& operator=(const IScaledDef&) = default;
  IScaledDef& operator=(IScaledDef&&) = default;
  virtual ~IScaledDef() = default;
  virtual int ID() const = 0;

  bool HasAITag(std::string_view tag) const { return std::ranges::find(aiTags, tag) != aiTags.end(); }
  bool HasCustomData(const ParamKey& key) const { return CustomParams().Find(key); }
  /// Null if no parameter is scaled.
  const AttributeScaledParam* GetFirstAttributeScaling() const {
    return attributeScaledParams.empty() ? nullptr : &attributeScaledParams.front();
  }

  /// A parameter that is missing or has another type gives 0, false or an empty text. The log reports it once.
  float GetCustomDataFloat(const ParamKey& key) const { return Read(CustomParams(), key, "customData").number; }
  int GetCustomDataInt(const ParamKey& key) const { return Read(CustomParams(), key, "customData").whole; }
  bool GetCustomDataBool(const ParamKey& key) const { return Read(CustomParams(), key, "customData").number != 0; }
  float GetAIDataFloat(const ParamKey& key) const { return Read(AiParams(), key, "ai").number; }
  int GetAIDataInt(const ParamKey& key) const { return Read(AiParams(), key, "ai").whole; }
  /// A list or an object gives its JSON text.
  virtual std::string GetCustomDataString(const ParamKey& key) const;

  /// Gives the value for the monster's attribute levels, or 0 if there is no such parameter.
  float GetScaledCustomDataFloat(const ParamKey& key, const AttributeLevels& monsterAttributes) const;
  /// Skills drop the fraction after each level, and buffs only at the end.
  virtual int GetScaledCustomDataInt(const ParamKey& key, const AttributeLevels& monsterAttributes) const = 0;

  DESCRIBE(IScaledDef, Nothing,
           FIELDS(icon, attribute, movementType, fxName, controllerScript, custom, ai, attributeScaledParams,
                  projectileMovementParams, movementParams))

 protected:
  DefParams& CustomParams() const { return m_custom.Get(custom, attributeScaledParams); }
  void ReportMissing(DefParams& params, const ParamKey& key, std::string_view dictionary) const;
  /// What the log calls this kind of definition.
  virtual std::string_view KindName() const = 0;
  MadeOnce<DefParams> m_custom;

 private:
  DefParams& AiParams() const { return m_ai.Get(ai, std::vector<AttributeScaledParam>()); }
  DefParams::Value Read(DefParams& params, const ParamKey& key, std::string_view dictionary) const;
  MadeOnce<DefParams> m_ai;
};
