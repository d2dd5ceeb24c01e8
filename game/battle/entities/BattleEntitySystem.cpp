#include "game/battle/entities/BattleEntitySystem.h"

#include "engine/base/Log.h"

void WriteValue(ByteWriter& writer, const BattleEntityMessage& message) {
  writer.Write(message.entityIsDestroyed, int32_t(message.shape.index()), message.id, message.battleId, message.position,
               message.collisionType, message.collisionsEnabled);
  WriteMeasures(writer, message.shape);
}

void ReadValue(ByteReader& reader, BattleEntityMessage& message) {
  reader.Read(message.entityIsDestroyed);
  message.shape = ReadKind(reader);
  reader.Read(message.id, message.battleId, message.position, message.collisionType, message.collisionsEnabled);
  ReadMeasures(reader, message.shape);
}

BattleEntity* BattleEntitySystem::GetById(int id) const {
  for (auto& entity : m_entities)
    if (entity->id == id) return entity.Get();
  return nullptr;
}

BattleEntity& BattleEntitySystem::Bind(int id, CollisionType type, const EntityShape& shape, Vec3 position) {
  BattleEntity* known = GetById(id);
  if (!known) return *m_entities.emplace_back(Make<BattleEntity>(id, type, shape, position));
  if (known->shape().index() == shape.index())
    known->SetShape(shape);
  else
    LogWarning("Entity {} has another kind of shape than its message", id);
  return *known;
}

BattleEntity& BattleEntitySystem::Create(CollisionType type, const EntityShape& shape, Vec3 position) {
  return Bind(m_nextId++, type, shape, position);
}

void BattleEntitySystem::Destroy(int id) {
  BattleEntity* entity = GetById(id);
  if (!entity) return;
  entity->OnDestroyed();
  std::erase_if(m_entities, [&](auto& owned) { return owned.Get() == entity; });
}

void BattleEntitySystem::OnEntityUpdated(const BattleEntityMessage& message) {
  if (BattleEntity* known = GetById(message.id))
    known->position = message.position;  // whoever hears of a new size finds the entity in its new place
  else
    LogInfo("OnEntityUpdated: Entity with id {} not found. Creating a new one", message.id);
  Bind(message.id, message.collisionType, message.shape, message.position);
}

void BattleEntitySystem::OnEntityDestroyed(const BattleEntityMessage& message) {
  if (!GetById(message.id)) return LogWarning("OnEntityDestroyed: Entity with id {} not found", message.id);
  Destroy(message.id);
}

void BattleEntitySystem::OnEntityCollided(const CollisionMessage& message) {
  BattleEntity* hit = GetById(message.entity1);
  if (!hit) return LogError("OnEntityCollided: Entity1 {} not found", message.entity1);
  BattleEntity* other = message.entity2 == -1 ? nullptr : GetById(message.entity2);
  if (!other && message.entity2 != -1) LogError("OnEntityCollided: Entity2 {} not found", message.entity2);
  message.collisionExit ? hit->CollisionExit(other) : hit->CollisionEnter(other, message.position);
}
