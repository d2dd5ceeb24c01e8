/*
 * Turns a class name into a condition object through one table of makers, which also serves to
 * list the classes. Most names are one of two templates, filled with a measure and a comparison;
 * the rest have small classes of their own. A new condition knows no monsters yet, so Check() has
 * to wait for Initialize(). Check() gives the plain answer and leaves Negate() to whoever asks.
 */
#include "game/battle/ai/AIConditionFactory.h"

#include "game/battle/ControllerMakers.h"
#include "game/battle/monster/MonsterController.h"

namespace {
float Health(const MonsterController& monster) { return float(monster.CurHP()); }
float HealthShare(const MonsterController& monster) { return monster.HPShare(); }
float Energy(const MonsterController& monster) { return monster.CurMP(); }
// This is a fraction: 30 of 60 gives 0.5, so the value in the data has to be a fraction too. A
// maximum of 0 counts as empty, which avoids dividing by zero.
float EnergyShare(const MonsterController& monster) { return monster.MaxMP() > 0 ? monster.CurMP() / float(monster.MaxMP()) : 0; }

// The comparison is strict: a measure of exactly 0.5 is neither more nor less than 0.5. A value
// that isn't a number counts as 0, so "more" then holds for whatever is above 0.
template <float (*measure)(const MonsterController&), class Compare> class Caster : public AIConditionBase {
 public:
  bool Check() const override { return Compare()(measure(own()), float(value().AsNumber().value_or(0))); }
};

template <float (*measure)(const MonsterController&), class Compare> class Opponent : public AIConditionBase {
 public:
  bool Check() const override { return Compare()(measure(opponent()), float(value().AsNumber().value_or(0))); }
};

class Caster_HPLessThan_Opponent : public AIConditionBase {
 public:
  bool Check() const override { return own().CurHP() < opponent().CurHP(); }
};

/// Whether the monster has the buff that the value names.
bool Bears(const MonsterController& monster, const Json& value) {
  // The type is checked first because text() is dereferenced to get the name. For a value of
  // another type the answer is no.
  return value.IsText() && monster.Buffs().Has(BuffDef::GenerateIdFromName(*value.text()));
}

class Caster_HasBuff : public AIConditionBase {
 public:
  bool Check() const override { return Bears(own(), value()); }
};

class Opponent_HasBuff : public AIConditionBase {
 public:
  bool Check() const override { return Bears(opponent(), value()); }
};

class Opponent_HasSkill : public AIConditionBase {
 public:
  // A value that isn't a whole number is looked up as skill -1.
  bool Check() const override { return opponent().GetSkillById(int(value().AsWhole().value_or(-1))); }
};

template <class T> Owned<AIConditionBase> New() { return Make<T>(); }

const ControllerMakers<AIConditionBase>& AllConditions() {
  using More = std::greater<>;
  using Less = std::less<>;
  // Built once, on the first call. The word beside a maker is there for exactly those conditions
  // whose Check() reads value().
  static const ControllerMakers<AIConditionBase> makers{{"Default", New<AIConditionBase>},
                                                        {"Caster_HPMoreThan_Pct", {New<Caster<HealthShare, More>>, "number"}},
                                                        {"Caster_HPMoreThan", {New<Caster<Health, More>>, "number"}},
                                                        {"Caster_HPLessThan_Pct", {New<Caster<HealthShare, Less>>, "number"}},
                                                        {"Caster_HPLessThan", {New<Caster<Health, Less>>, "number"}},
                                                        {"Opponent_HPLessThan_Pct", {New<Opponent<HealthShare, Less>>, "number"}},
                                                        {"Opponent_HPLessThan", {New<Opponent<Health, Less>>, "number"}},
                                                        {"Caster_EnergyMoreThan", {New<Caster<Energy, More>>, "number"}},
                                                        {"Caster_EnergyMoreThan_Pct", {New<Caster<EnergyShare, More>>, "number"}},
                                                        {"Caster_EnergyLessThan", {New<Caster<Energy, Less>>, "number"}},
                                                        {"Caster_EnergyLesshan_Pct", {New<Caster<EnergyShare, Less>>, "number"}},
                                                        {"Caster_HPLessThan_Opponent", New<Caster_HPLessThan_Opponent>},
                                                        {"Caster_HasBuff", {New<Caster_HasBuff>, "buff"}},
                                                        {"Opponent_HasBuff", {New<Opponent_HasBuff>, "buff"}},
                                                        {"Opponent_HasSkill", {New<Opponent_HasSkill>, "number"}}};
  return makers;
}
}  // namespace

std::vector<ControllerClass> AIConditionClasses() { return ClassesOf(AllConditions()); }

Owned<AIConditionBase> CreateAICondition(std::string_view className) {
  return MakeController(AllConditions(), className, "Unsupported AICondition type: ");
}
