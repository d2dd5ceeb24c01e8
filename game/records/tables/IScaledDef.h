#pragma once
#include <algorithm>
#include <memory>

#include "game/records/monsters/Attribute.h"
#include "game/records/tables/MovementParams.h"

/// The name of a free-form parameter. A name written out in code is hashed when the code is compiled.
struct ParamKey {
  std::string_view name;
  uint64_t hash;

  consteval ParamKey(const char* name) : ParamKey(std::string_view(name)) {}
  ParamKey(const std::string& name) : ParamKey(std::string_view(name)) {}
  constexpr ParamKey(std::string_view name) : name(name), hash(14695981039346656037u) {
    for (char c : name) hash = (hash ^ uint8_t(c)) * 1099511628211u;
  }
};

/// Raises one parameter with the level of one of the monster's attributes.
struct AttributeScaledParam {
  std::string paramName;
  std::string localizedParamName;
  Attribute attribute = Attribute::Normal;
  float perLevelScaleAbs = 0;
  float perLevelScalePctg = 0;  // a share, compounded
  bool forcePercentCharacter = false;
  bool operator==(const AttributeScaledParam&) const = default;
  DESCRIBE(AttributeScaledParam, Nothing,
           FIELDS(paramName, localizedParamName, attribute, perLevelScaleAbs, perLevelScalePctg, forcePercentCharacter))
};

/// How a value grows with the levels of one attribute.
struct ParamScaling {
  Attribute attribute = Attribute::Normal;
  float perLevelAbs = 0;
  float perLevelPctg = 0;
  ParamScaling() = default;
  explicit ParamScaling(const AttributeScaledParam& param)
      : attribute(param.attribute), perLevelAbs(param.perLevelScaleAbs), perLevelPctg(param.perLevelScalePctg) {}
  /// How often it grows: the attribute's total level.
  int LevelsOf(const AttributeLevels& monsterAttributes) const;
  float Apply(float value, const AttributeLevels& monsterAttributes) const;
};

/// Free-form parameters by name, parsed once: battles read them every frame.
class DefParams {
 public:
  struct Value {
    uint64_t key = 0;
    float number = 0;
    int whole = 0;          // to the nearest, halves to the even neighbour
    bool isNumber = false;  // or yes and no
    ParamScaling scaling;   // by nothing, where there is none
  };
  DefParams(const Json& values, const std::vector<AttributeScaledParam>& scalings);
  const Value* Find(const ParamKey& key) const {
    for (const Value& value : m_values)
      if (value.key == key.hash) return &value;
    return nullptr;
  }
  /// True once for each key, so that a frame's question doesn't fill the log.
  bool IsNews(const ParamKey& key);

 private:
  std::vector<Value> m_values;
  std::vector<uint64_t> m_reported;
};

/// Made at the first question; a copy makes its own.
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

/// What skills and buffs have in common. Once a parameter was read, all of them count as fixed.
class IScaledDef {
 public:
  Attribute attribute = Attribute::Normal;
  MovementType movementType = MovementType::Insta;
  ProjectileMovementParams projectileMovementParams;
  MovementParams movementParams;
  std::string fxName;
  std::string controllerScript;  // the class that the battle makes for it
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
  /// None when nothing is scaled.
  const AttributeScaledParam* GetFirstAttributeScaling() const {
    return attributeScaledParams.empty() ? nullptr : &attributeScaledParams.front();
  }

  /// What is missing or no number reads as 0, no or an empty text; the log says so once.
  float GetCustomDataFloat(const ParamKey& key) const { return Read(CustomParams(), key, "customData").number; }
  int GetCustomDataInt(const ParamKey& key) const { return Read(CustomParams(), key, "customData").whole; }
  bool GetCustomDataBool(const ParamKey& key) const { return Read(CustomParams(), key, "customData").number != 0; }
  float GetAIDataFloat(const ParamKey& key) const { return Read(AiParams(), key, "ai").number; }
  int GetAIDataInt(const ParamKey& key) const { return Read(AiParams(), key, "ai").whole; }
  /// A list or an object gives its JSON text.
  virtual std::string GetCustomDataString(const ParamKey& key) const;

  /// Raised by the levels of the monster's attributes; 0 for a missing key.
  float GetScaledCustomDataFloat(const ParamKey& key, const AttributeLevels& monsterAttributes) const;
  /// Skills cut off the fraction at every step, buffs once at the end.
  virtual int GetScaledCustomDataInt(const ParamKey& key, const AttributeLevels& monsterAttributes) const = 0;

  DESCRIBE(IScaledDef, Nothing,
           FIELDS(icon, attribute, movementType, fxName, controllerScript, custom, ai, attributeScaledParams,
                  projectileMovementParams, movementParams))

 protected:
  DefParams& CustomParams() const { return m_custom.Get(custom, attributeScaledParams); }
  void ReportMissing(DefParams& params, const ParamKey& key, std::string_view dictionary) const;
  /// What log lines call this kind of definition.
  virtual std::string_view KindName() const = 0;
  MadeOnce<DefParams> m_custom;

 private:
  DefParams& AiParams() const { return m_ai.Get(ai, std::vector<AttributeScaledParam>()); }
  DefParams::Value Read(DefParams& params, const ParamKey& key, std::string_view dictionary) const;
  MadeOnce<DefParams> m_ai;
};
