#pragma once
#include "engine/base/Json.h"
#include "game/battle/monster/MonsterController.h"

/// What whoever plays for the game asks about the two monsters on the field before it uses a skill. The skill's "ai" data name
/// the class, with a value. This one is never true; AIConditionFactory makes the others.
class AIConditionBase : public Owner {
 public:
  void Initialize(MonsterController& owner, MonsterController& opponent, Json value, bool negate) {
    mMonster = &owner;
    mOpponentMonster = &opponent;
    mValue = std::move(value);
    mNegate = negate;
  }
  virtual bool Check() const { return false; }
  /// Whoever asks turns the answer round.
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
