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
  m_ownerLevels = owner.Attributes();
  m_hashedOwnerMonsterUID = owner.Data().HashedMonsterUID();
  if (Decides()) m_EffectorId = battle().random.Whole(0, std::numeric_limits<int>::max() - 1);
  permanent = mDef->lifeTimeInSecs == 0;
  SetLifetime(mDef->lifeTimeInSecs);
  BuffLevel = 0;
}

void BuffControllerBase::Initialize(MonsterController& monster, MonsterController& owner, std::shared_ptr<const BuffDef> def,
                                    int effectorId, float lifeTimeRemaining, int buffLevel, int creationParam) {
  Initialize(monster, owner, std::move(def), creationParam);
  m_EffectorId = effectorId;
  m_lifetimeRemaining = lifeTimeRemaining;
  BuffLevel = buffLevel;
}

void BuffControllerBase::Stop() {
  if (m_shouldBeDestroyed) return;
  m_shouldBeDestroyed = true;
  m_shouldBeRestarted = false;
  OnDestroy();
}

void BuffControllerBase::DoRestart() {
  m_shouldBeRestarted = false;
  OnRefresh();
  m_lifetimeRemaining = m_totalLifetime;
  m_sequentialTimer = 0;
  firstImmediateTickDone = false;
  m_stepsDone = 0;
}

void BuffControllerBase::UpdateOnClient(float seconds) {
  if (m_shouldBeDestroyed) return;
  if (!permanent) {
    if (m_lifetimeRemaining <= 0 && ShouldExpire()) return;  // only the server ends it
    m_lifetimeRemaining -= seconds;
  }
  OnUpdate(seconds);
}

// --- On the server ---

void BuffControllerBase::UpdateOnServer(float seconds) {
  if (m_shouldBeDestroyed) return;
  m_steppedInLastUpdate = false;
  if (!permanent) {
    if (m_lifetimeRemaining <= 0 && !m_shouldBeRestarted && ShouldExpire())
      return Expire();  // a buff that was cast again at the last moment restarts instead
    m_lifetimeRemaining -= seconds;
  }
  OnUpdate(seconds);
  if (mDef->timeStepInSecs <= 0) return;
  if (!mDef->delayFirstStep && !std::exchange(firstImmediateTickDone, true)) Step();
  m_sequentialTimer += seconds;
  if (m_sequentialTimer < mDef->timeStepInSecs) return;
  m_sequentialTimer -= mDef->timeStepInSecs;
  Step();
}

/// A buff makes only as many steps as fit in its lifetime, so that their sum is what the definition promises.
void BuffControllerBase::Step() {
  if (!permanent && m_stepsDone >= StepCount()) return;
  m_stepsDone++;
  m_steppedInLastUpdate = true;
  OnSequentialEffect();
}

int BuffControllerBase::StepCount() const {
  if (mDef->timeStepInSecs <= 0) return 1;
  return std::max(1, ToInt(m_totalLifetime / mDef->timeStepInSecs + 0.001f));
}

int BuffControllerBase::ShareOfStep(int total) const {
  int steps = StepCount();
  return total / steps + (m_stepsDone == steps ? total % steps : 0);
}

void BuffControllerBase::Expire() {
  if (mDef->timeStepInSecs > 0)
    while (m_stepsDone < StepCount() && !m_shouldBeDestroyed) Step();  // the last steps may fall between two updates
  if (m_shouldBeDestroyed) return;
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
  float damage = customBaseDamage != 0 ? customBaseDamage : mDef->GetScaledCustomDataFloat("damage", m_ownerLevels);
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
