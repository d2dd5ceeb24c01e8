/*
 * Keeps a projectile circling the bearer and ends it together with the buff. The deciding side
 * launches the orb, tests what it touches and sends messages; the other side takes the orb's id
 * and angle from a message, turns it by the same formula and plays the effects. The orb is known
 * only by its entity id, so each use looks it up again and must allow for its being gone.
 */
#include "game/battle/buffs/BaseOrbBuff.h"

#include "engine/base/Log.h"
#include "engine/base/Waits.h"
#include "game/battle/Battle.h"
#include "game/battle/monster/MonsterController.h"

namespace {
constexpr float readjustmentTime = 1;  // seconds
constexpr float roomBetweenOrbs = 5;   // degrees that must be free on each side of an orb
constexpr float searchStep = 5;        // degrees
constexpr int framesToWaitForImpact = 500, framesToWaitForEvent = 60;

/// The smaller of the two angles between these directions.
float DegreesBetween(float a, float b) { return std::abs(std::remainder(a - b, 360.0f)); }
}  // namespace

// --- Begin and end ---

void BaseOrbBuff::OnCreate() {
  // Radius and scale must be set before LaunchOrb(), as FindSpawnAngle() works out the orb's width
  // from them.
  m_orbitRadius = CalculateOrbitRadius();
  m_orbScale = mDef->GetScaledCustomDataFloat("size", OwnerLevels());
  m_speed = mDef->GetScaledCustomDataFloat("speed", OwnerLevels());
  m_clockwise = ToInt(mDef->GetScaledCustomDataFloat("clockwise", OwnerLevels()));
  m_sameY = mDef->GetCustomDataBool("sameY");
  m_originY = mDef->GetScaledCustomDataFloat("originY", OwnerLevels());
  Vec3 forward = mMonster->Forward();
  // Angles are measured from this direction. It is stored once, so the orbit doesn't swing round
  // when the monster turns.
  m_monsterFrontVector = forward;
  if (mDef->GetCustomDataString("direction") == "vertical") m_direction = glm::cross(forward, Vec3(0, 1, 0));
  if (Decides()) LaunchOrb();
}

void BaseOrbBuff::LaunchOrb() {
  // The damage is fixed at launch; buffs that the owner gains or loses later don't change it.
  m_damage = DamageOfOwner();
  currentAngle = FindSpawnAngle(mDef->GetScaledCustomDataFloat("spawnAngle", OwnerLevels()));
  ProjectileRecord record;
  record.shape = SphereEntity{m_orbScale};
  record.initialPosition = mMonster->Body().Position();
  record.direction = m_monsterFrontVector;
  MonsterController* enemy = battle().GetFirstEnemy(*mMonster);
  m_orbEntityId = Projectile::Launch(battle(), *this, enemy ? *enemy : *mMonster, record).EntityId();
  // Zero seconds don't advance the angle, but move the orb from the monster's position to its
  // place on the orbit.
  Turn(0);
}

/// Finds an angle at which none of the bearer's other orbs is in the way. It begins at the preferred one and goes backwards.
float BaseOrbBuff::FindSpawnAngle(float preferred) const {
  // Half the angle an orb takes up, seen from the centre, plus the free room. With scale 1 and
  // radius 5 that is 11.3 + 5 = 16.3 degrees, so another orb must be more than 32.6 away. If one
  // sits at the preferred angle 0, the search stops at -35 and returns 325.
  float halfWidth = glm::degrees(std::atan(m_orbScale / m_orbitRadius)) + roomBetweenOrbs;
  for (float angle = preferred; angle > preferred - 360; angle -= searchStep) {
    bool isFree = std::ranges::none_of(mMonster->Buffs().All(), [&](auto& buff) {
      auto* orb = dynamic_cast<BaseOrbBuff*>(buff.Get());
      return orb && orb != this && !orb->ShouldBeDestroyed() && DegreesBetween(angle, orb->currentAngle) <= 2 * halfWidth;
    });
    if (isFree) return angle < 0 ? angle + 360 : angle;
  }
  // The whole circle is taken, so the orbs may overlap.
  return preferred;
}

void BaseOrbBuff::OnDestroy() {
  if (Projectile* orb = Orb(); orb && Decides()) orb->End();
}

// --- The orbit ---

float BaseOrbBuff::CalculateOrbitRadius() const {
  float radius = mDef->GetScaledCustomDataFloat("radius", OwnerLevels());
  float half = std::max(mMonster->Body().Box().GetDepth(), mMonster->Body().Box().GetWidth()) / 2;
  // Half the longer side times the root of 2 reaches the corners of a square of that size. With
  // radius 3 and a longer side of 2 the result is 2 + 1.41 = 3.41.
  return std::max(radius - 1, 0.0f) + half * std::sqrt(2.0f);
}

/// When another monster of the team comes, the radius changes to fit its size.
void BaseOrbBuff::OnMonsterStateChange(StateTags state) {
  if (state != StateTags::SPAWN) return;
  m_formerRadius = m_orbitRadius;
  m_readjusting = readjustmentTime;
}

void BaseOrbBuff::OnUpdate(float seconds) {
  if (m_readjusting > 0) {
    m_readjusting -= seconds;
    // Slides from the former radius to the new one as the time runs out: from 4 to 6, with 0.25 s
    // left, it is 5.5.
    m_orbitRadius = Lerp(CalculateOrbitRadius(), m_formerRadius, m_readjusting / readjustmentTime);
  }
  Turn(seconds);
  if (!Decides()) return;
  // FindContacts() uses Orb() without checking it, so it must not run once the orb is gone.
  if (!Orb()) return Stop();  // something else has ended the orb
  FindContacts();
}

void BaseOrbBuff::Turn(float seconds) {
  // In degrees, and slower on a wider orbit: speed 90 at radius 3 turns 30 degrees in half a
  // second. The sign of m_clockwise sets the sense of rotation.
  if (m_orbitRadius > 0) currentAngle += 2 * m_speed / m_orbitRadius * float(m_clockwise) * seconds;
  currentAngle = std::fmod(currentAngle, 360.0f);
  Projectile* orb = Orb();
  if (!orb) return;
  Vec3 outward = Normalized(TurnAbout(m_direction, currentAngle) * m_monsterFrontVector);
  Vec3 centre = mMonster->Body().ShownPosition() + Vec3(0, 1 - mMonster->Body().Box().GetHeight() / 2, 0);
  bool isHorizontal = AlmostEqual(m_direction, Vec3(0, 1, 0));
  BattleEntity& entity = orb->Entity();
  entity.position = centre + outward * m_orbitRadius;
  // A level orbit stays at the fixed height m_originY, unless "sameY" lets it follow the monster's
  // height.
  if (isHorizontal && !m_sameY) entity.position.y = m_originY;
  if (!isHorizontal) orb->Up = outward;
  orb->Direction = glm::cross(m_direction, outward) * float(m_clockwise);
}

Projectile* BaseOrbBuff::Orb() const { return m_orbEntityId < 0 ? nullptr : battle().FindProjectile(m_orbEntityId); }

// --- What it touches, on the server ---

void BaseOrbBuff::FindContacts() {
  const BattleEntity& own = Orb()->Entity();
  MonsterController* enemy = battle().GetFirstEnemy(*mMonster);
  bool isTouched = enemy && enemy->IsOnField() && enemy->Body().Box().collisionsEnabled &&
                   own.CollidesWith(enemy->Body().Box()) && enemy->CanCollideWith(own, mDef.get());
  if (isTouched) OnEnemyTouched(*enemy);
  // Touching the enemy or a shot can stop this buff, and then no further shot is tested. The size
  // is read again on each pass in case a handler changes the list.
  for (size_t i = 0; i < battle().Projectiles().size() && !ShouldBeDestroyed(); i++) {
    Projectile& shot = *battle().Projectiles()[i];
    if (shot.EntityId() != m_orbEntityId && shot.IsAlive() && ReactsTo(shot) && own.CollidesWith(shot.Entity()))
      OnShotTouched(shot);
  }
}

bool BaseOrbBuff::ReactsTo(const Projectile& shot) const {
  MovementType movement = shot.GetMovementType();
  bool isOrb = movement == MovementType::Custom;
  if (!isOrb && movement != MovementType::Projectile) return false;
  // Compares with the owner of the buff, who need not be the monster that bears it.
  bool isAllys = shot.CasterMonster == mOwnerMonster;
  if (isOrb) return mDef->GetCustomDataBool(isAllys ? ParamKey("reactsToAllyOrbs") : ParamKey("reactsToEnemyOrbs"));
  return mDef->GetCustomDataBool(isAllys ? ParamKey("reactsToAllyProjectiles") : ParamKey("reactsToEnemyProjectiles"));
}

void BaseOrbBuff::OnShotTouched(Projectile& shot) {
  shot.End();
  Explode();
}

void BaseOrbBuff::Explode() {
  // FlameOcean calls this without asking who decides, so the check has to be here. It also keeps a
  // buff that is already ending from exploding again.
  if (ShouldBeDestroyed() || !Decides()) return;
  Show(PLAY_IMPACT);
  Stop();
}

/// FuryBuff and Sharpen don't make an orb stronger.
int BaseOrbBuff::DamageOfOwner() const {
  // Rounded before the buffs change it and again afterwards: 10.4 becomes 10, and a buff of half
  // as much again makes it 15, not 16.
  float damage = float(RoundToInt(mDef->GetScaledCustomDataFloat("damage", OwnerLevels())));
  for (auto& buff : mOwnerMonster->Buffs().All())
    if (buff->Def()->name != "FuryBuff" && buff->Def()->name != "Sharpen") buff->ModifyInflictedDamage(mDef.get(), damage);
  return RoundToInt(damage);
}

void BaseOrbBuff::Hurt(MonsterController& monster) {
  // m_damage already contains the owner's modifiers, so only the target's are applied here.
  if (monster.Buffs().LetThrough(*mDef, OwnerMonster()))
    monster.Hurt(*this, CalculateDamageAfterTargetModifiers(monster, m_damage));
}

// --- What is seen ---

void BaseOrbBuff::Show(MessageType what, const std::string& eventName) {
  // ReceiveMessage() reads in this order: the type first, then the name, which is present only for
  // PLAY_CUSTOM_EVENT.
  ByteWriter message;
  message.Write(int(what));
  if (what == PLAY_CUSTOM_EVENT) message.Write(eventName);
  SendPayload(message.Take());
}

void BaseOrbBuff::ReceiveMessage(ByteReader& reader) {
  int type = reader.Read<int>();
  if (type == CREATION) reader.Read(m_orbEntityId, currentAngle);
  if (type == PLAY_IMPACT) PlayFX(PLAY_IMPACT, "").Forget();
  if (type == PLAY_CUSTOM_EVENT) PlayFX(PLAY_CUSTOM_EVENT, reader.Read<std::string>()).Forget();
}

Ref<IProjectileView> BaseOrbBuff::View() const {
  return battle().view && Orb() ? battle().view->GetProjectileView(m_orbEntityId) : Ref<IProjectileView>();
}

// The name is taken by value because the task goes on after its caller has returned.
Task<> BaseOrbBuff::PlayFX(MessageType what, std::string eventName) {
  if (!battle().view) co_return;
  // The message can arrive before the orb has a view, so this waits a limited number of frames for
  // one.
  Wait isSeen = Until([this] { return bool(View()); }, what == PLAY_IMPACT ? framesToWaitForImpact : framesToWaitForEvent);
  bool found = co_await isSeen;
  if (!found) {
    LogError("[BaseOrbBuff - PlayCustomEvent] - Couldn't find the projectileView of this orb");
    co_return;
  }
  if (what == PLAY_IMPACT)
    View()->PlayImpactEffect(Orb()->Position());
  else
    View()->PlayCustomEvent(eventName);
}
