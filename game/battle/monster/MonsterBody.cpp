#include "game/battle/monster/MonsterBody.h"

#include "game/battle/Battle.h"
#include "game/battle/monster/MonsterController.h"
#include "game/records/skins/SkinDefs.h"

namespace {
constexpr float runHome = 30;               // units a second at which a monster runs home
constexpr float toleratedDistance = 0.85f;  // units by which a client's prediction may be wrong before it is corrected
}  // namespace

void MonsterBody::Create(BattleEntitySystem& entities, Vec3 home) {
  m_home = home;
  m_box = &entities.Create(CollisionType::MONSTER, BoxEntity{2, 2, 2}, home);
  m_box->collideable = &m_monster;
  m_homeEntity = &entities.Create(CollisionType::GIZMO, SphereEntity{1}, home);
}

void MonsterBody::Write(ByteWriter& writer) const {
  writer.Write(m_box->id, m_box->position, m_box->GetWidth(), m_box->GetHeight(), m_box->GetDepth());
  writer.Write(m_homeEntity->id, m_homeEntity->position, m_homeEntity->GetWidth() / 2);
}

void MonsterBody::Read(ByteReader& reader, BattleEntitySystem& entities) {
  auto boxId = reader.Read<int>();
  auto place = reader.Read<Vec3>(), size = reader.Read<Vec3>();
  BattleEntity& box = entities.Bind(boxId, CollisionType::MONSTER, BoxEntity{size.x, size.y, size.z}, place);
  if (m_box != &box) {
    m_box = &box;
    box.OnSizeChanged.Connect(m_monster, [this] { OnSizeChanged(); });
  }
  box.collideable = &m_monster;
  auto homeId = reader.Read<int>();
  auto home = reader.Read<Vec3>();
  m_homeEntity = &entities.Bind(homeId, CollisionType::GIZMO, SphereEntity{reader.Read<float>()}, home);
}

void MonsterBody::OnSizeChanged() {
  m_home.y = m_box->position.y;
  Jump(m_box->position);
  IBattleView* battleView = m_monster.CurrentBattle()->view.Get();
  if (!battleView) return;
  battleView->ReframeCamera();
  battleView->RelocateTrainers();
}

void MonsterBody::Fit(const MonsterSkinDef* skin) {
  m_box->position = m_home;
  if (skin) {
    Vec3 size = skin->hitBoxSize;
    m_box->SetShape(BoxEntity{size.x, size.y, size.z});
    m_box->position.y = size.y / 2;
    m_homeEntity->SetShape(SphereEntity{size.z / 2});
  }
  m_home.y = m_box->position.y;
  m_homeEntity->position = m_home;
  Jump(m_home);
}

// --- Where it is ---

Vec3 MonsterBody::Position() const { return m_monster.IsServers() ? m_box->position : m_predicted; }
void MonsterBody::SetPosition(Vec3 position) { (m_monster.IsServers() ? m_box->position : m_predicted) = position; }
Vec3 MonsterBody::ShownPosition() const { return m_monster.IsServers() ? m_box->position : m_shown; }

void MonsterBody::MoveHome(float seconds) { SetPosition(MoveTowards(Position(), m_home, seconds * runHome)); }

void MonsterBody::ComeDown(float seconds) {
  Vec3 place = Position();
  SetPosition(MoveTowards(place, {place.x, m_box->GetHeight() / 2, place.z}, seconds * runHome));
}

bool MonsterBody::HasReached(const BattleEntity& entity) const {
  return std::abs(entity.position.z - Position().z) <= (entity.GetDepth() + m_box->GetDepth()) / 2;
}

void MonsterBody::CorrectPrediction(float step) {
  if (m_monster.IsServers() || glm::distance(m_predicted, m_box->position) <= toleratedDistance) return;
  m_predicted = MoveTowards(m_predicted, m_box->position, step);
}

bool MonsterBody::IsBehindHome() const { return std::abs(m_box->position.z) > std::abs(m_home.z); }

// --- Whether it can be hit ---

void MonsterBody::PushDisableCollision() {
  m_collisionsOff++;
  m_box->collisionsEnabled = false;
}

void MonsterBody::PopDisableCollision() {
  m_collisionsOff = std::max(m_collisionsOff - 1, 0);
  if (m_collisionsOff == 0) m_box->collisionsEnabled = true;
}
