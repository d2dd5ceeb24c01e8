#include "game/battle/buffs/BuffControllerBase.h"

#include "engine/base/Log.h"
#include "game/battle/Battle.h"
#include "game/battle/monster/MonsterController.h"

// --- Life ---

void BuffControllerBase::Initialize(MonsterController& monster, MonsterController& owner, std::shared_ptr<const BuffDef> def,
                                    int creationParam) {
  mMonster = &monster;
  mOwnerMonster = &owner;
  mDef = std::move(def);
  CreationParam = creationParam;
  mOwnerLevels = owner.Attributes();
  mHashedOwnerMonsterUID = owner.Data().HashedMonsterUID();
  if (Decides()) m_EffectorId = battle().random.Whole(0, std::numeric_limits<int>::max() - 1);
  permanent = mDef->lifeTimeInSecs == 0;
  SetLifetime(mDef->lifeTimeInSecs);
  BuffLevel = 0;
}

void BuffControllerBase::Initialize(MonsterController& monster, MonsterController& owner, std::shared_ptr<const BuffDef> def,
                                    int effectorId, float lifeTimeRemaining, int buffLevel, int creationParam) {
  Initialize(monster, owner, std::move(def), creationParam);
  m_EffectorId = effectorId;
  mLifetimeRemaining = lifeTimeRemaining;
  BuffLevel = buffLevel;
}

void BuffControllerBase::Stop() {
  if (mShouldBeDestroyed) return;
  mShouldBeDestroyed = true;
  mShouldBeRestarted = false;
  OnDestroy();
}

void BuffControllerBase::DoRestart() {
  mShouldBeRestarted = false;
  OnRefresh();
  mLifetimeRemaining = mTotalLifetime;
  mSequentialTimer = 0;
  firstImmediateTickDone = false;
  mStepsDone = 0;
}

void BuffControllerBase::UpdateOnClient(float seconds) {
  if (mShouldBeDestroyed) return;
  if (!permanent) {
    if (mLifetimeRemaining <= 0 && ShouldExpire()) return;  // only the server ends it
    mLifetimeRemaining -= seconds;
  }
  OnUpdate(seconds);
}

// --- On the server ---

void BuffControllerBase::UpdateOnServer(float seconds) {
  if (mShouldBeDestroyed) return;
  mSteppedInLastUpdate = false;
  if (!permanent) {
    if (mLifetimeRemaining <= 0 && !mShouldBeRestarted && ShouldExpire())
      return Expire();  // a buff that was cast again at the last moment restarts instead
    mLifetimeRemaining -= seconds;
  }
  OnUpdate(seconds);
  if (mDef->timeStepInSecs <= 0) return;
  if (!mDef->delayFirstStep && !std::exchange(firstImmediateTickDone, true)) Step();
  mSequentialTimer += seconds;
  if (mSequentialTimer < mDef->timeStepInSecs) return;
  mSequentialTimer -= mDef->timeStepInSecs;
  Step();
}

/// A buff makes only as many steps as fit in its lifetime, so that their sum is what the definition promises.
void BuffControllerBase::Step() {
  if (!permanent && mStepsDone >= StepCount()) return;
  mStepsDone++;
  mSteppedInLastUpdate = true;
  OnSequentialEffect();
}

int BuffControllerBase::StepCount() const {
  if (mDef->timeStepInSecs <= 0) return 1;
  return std::max(1, ToInt(mTotalLifetime / mDef->timeStepInSecs + 0.001f));
}

int BuffControllerBase::ShareOfStep(int total) const {
  int steps = StepCount();
  return total / steps + (mStepsDone == steps ? total % steps : 0);
}

void BuffControllerBase::Expire() {
  if (mDef->timeStepInSecs > 0)
    while (mStepsDone < StepCount() && !mShouldBeDestroyed) Step();  // the last steps may fall between two updates
  if (mShouldBeDestroyed) return;
  if (!mDef->buffProducedName.empty()) {
    int produced = BuffDef::GenerateIdFromName(mDef->buffProducedName);
    if (!battle().tables().BuffDefs[produced])
      LogWarning("BuffControllerBase Expired - buffDef for {} was null", mDef->buffProducedName);
    mMonster->Buffs().Add(*this, produced);
  }
  OnExpired();
  Stop();
}

int BuffControllerBase::HurtBearer(int damage) { return mMonster->Hurt(*this, CalculateDamageAfterModifiers(*mMonster, damage)); }

// --- Who and where ---

bool BuffControllerBase::Decides() const { return mMonster->IsServers(); }
Battle& BuffControllerBase::battle() const { return *mMonster->CurrentBattle(); }
uint32_t BuffControllerBase::OwnerNetId() const { return mOwnerMonster ? mOwnerMonster->netId() : 0; }

Ref<IFXController> BuffControllerBase::Effects() const {
  return battle().view ? battle().view->GetFXController(*mMonster) : Ref<IFXController>();
}

void BuffControllerBase::SendPayload(Bytes payload) const {
  battle().Tell(BuffMessageBase{mMonster->netId(), m_EffectorId, std::move(payload)});
}

// --- Damage ---

int BuffControllerBase::CalculateDamageAfterModifiers(MonsterController& target, int customDamage) {
  return CalculateDamageAfterTargetModifiers(target, CalculateDamageAfterCasterModifiers(float(customDamage)));
}

int BuffControllerBase::CalculateDamageAfterCasterModifiers(float customBaseDamage) {
  float damage = customBaseDamage != 0 ? customBaseDamage : mDef->GetScaledCustomDataFloat("damage", mOwnerLevels);
  if (!mOwnerMonster) return RoundToInt(damage);
  return CalculateDamageAfterCasterModifiers(*mOwnerMonster, damage);
}

int BuffControllerBase::CalculateDamageAfterCasterModifiers(MonsterController& caster, float damage) {
  auto& buffs = caster.Buffs().All();
  for (size_t i = 0; i < buffs.size(); i++) buffs[i]->ModifyInflictedDamage(mDef.get(), damage);
  return RoundToInt(damage);
}

int BuffControllerBase::CalculateDamageAfterTargetModifiers(MonsterController& target, int damage) {
  float received = float(damage);
  auto& buffs = target.Buffs().All();
  for (size_t i = 0; i < buffs.size(); i++) buffs[i]->ModifyReceivedDamage(*this, mDef.get(), received);
  return RoundToInt(received);
}
