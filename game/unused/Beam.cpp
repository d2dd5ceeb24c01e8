#include "game/unused/Beam.h"

#include "engine/base/Log.h"
#include "game/battle/monster/MonsterController.h"

Owned<Beam> Beam::FromMessage(Battle& battle, const BeamMessage& message) {
  Owned<Beam> beam = Make<Beam>();
  beam->mStart = message;
  beam->mEntity = battle.entities.GetById(message.boundEntityId);
  beam->mCaster = battle.FindMonster(message.caster);
  beam->mTarget = battle.FindMonster(message.target);
  beam->mSkillDef = battle.tables().SkillDefs.Share(message.skillId);
  if (!beam->mEntity || !beam->mCaster || !beam->mTarget || !beam->mSkillDef.get()) {
    LogWarning("Dropped beam {} of skill {}", message.boundEntityId, message.skillId);
    return {};
  }
  beam->mEntity->collideable = beam.Get();
  beam->mEntity->OnCollisionEnter.Connect(beam.Get(), &Beam::OnEntityCollisionEnter);
  beam->mEntity->OnCollisionExit.Connect(beam.Get(), &Beam::OnEntityCollisionExit);
  Vec3 way = beam->mTarget->Body().HomeEntity().position - beam->mCaster->Body().HomeEntity().position;
  beam->mBeamDirection = Normalized(Vec3(way.x, 0, way.z));
  float flightTime = beam->mSkillDef->movementParams.flightTime;
  float distance = glm::distance(beam->mEntity->position, beam->mTarget->Body().Home());
  beam->mFlightSpeed = flightTime > 0 ? distance / flightTime : 0;
  return beam;
}

void Beam::OnEntityCollisionEnter(BattleEntity* other, Vec3) {
  if (!other) return;
  auto* shot = dynamic_cast<Projectile*>(other->collideable.Get());
  if (shot && mStart.power > shot->Record().power) return;
  mCollidingEntities.push_back(other->id);
  auto* monster = dynamic_cast<MonsterController*>(other->collideable.Get());
  if (monster && !std::ranges::count(mCollidingMonsters, monster)) mCollidingMonsters.push_back(monster);
}

void Beam::OnEntityCollisionExit(BattleEntity* other) {
  if (!other) return;
  auto entity = std::ranges::find(mCollidingEntities, other->id);
  if (entity != mCollidingEntities.end()) mCollidingEntities.erase(entity);
  std::erase_if(mCollidingMonsters,
                [&](auto& monster) { return monster == dynamic_cast<MonsterController*>(other->collideable.Get()); });
}

void Beam::ExternalDestroy() {
  mCollidingMonsters.clear();
  if (!mEntity) return;
  mEntity->OnCollisionEnter.Disconnect(this);
  mEntity->OnCollisionExit.Disconnect(this);
}

bool Beam::CanCollideWith(const BattleEntity&, const IScaledDef* effect) {
  return !effect || effect->attribute != Attribute::Light;
}

void BattleBeams::AddBeam(Owned<Beam> beam) { OnBeamSpawned(*m_beams.emplace_back(std::move(beam))); }

void BattleBeams::DestroyBeam(int entityId) {
  auto found = std::ranges::find(m_beams, entityId, [](auto& beam) { return beam->EntityId(); });
  if (found == m_beams.end()) return;
  Owned<Beam> gone = std::move(*found);
  m_beams.erase(found);
  gone->ExternalDestroy();
  OnBeamDestroyed(*gone);
}

void BattleBeams::DestroyBeamsFromMonster(const MonsterController& monster) {
  for (size_t i = m_beams.size(); i-- > 0;)
    if (m_beams[i]->Caster() == &monster) DestroyBeam(m_beams[i]->EntityId());
}
