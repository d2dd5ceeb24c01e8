#pragma once
#include "engine/base/Json.h"
#include "game/battle/monster/MonsterController.h"

/// A question about the two monsters on the field, which a bot asks before it uses a skill. The "ai" data of a skill name the
/// class, and give it a value. This base class always says no. AIConditionFactory makes the others.
class AIConditionBase : public Owner {
 public:
  void Initialize(MonsterController& owner, MonsterController& opponent, Json value, bool negate) {
    mMonster = &owner;
    mOpponentMonster = &opponent;
    mValue = std::move(value);
    mNegate = negate;
  }
  virtual bool Check() const { return false; }
  /// If true, whoever asks must take the opposite of the answer.
  bool Negate() const { return mNegate; }

 protected:
  const MonsterController& own() const { return *mMonster; }
  const MonsterController& opponent() const { return *mOpponentMonster; }
  const Json& value() const { return mValue; }

 private:
  Ref<MonsterController> mMonster, mOpponentMonster;
  Json mValue;
  bool mNegate = false;
};
