#pragma once
#include "game/battle/entities/BattleEntity.h"

/// An entity as the server has it, or its end.
struct BattleEntityMessage {
  bool entityIsDestroyed = false;
  int id = 0;
  uint32_t battleId = 0;
  Vec3 position{0};
  CollisionType collisionType = CollisionType::MONSTER;
  bool collisionsEnabled = true;
  EntityShape shape;
  DESCRIBE(BattleEntityMessage, Nothing,
           FIELDS(entityIsDestroyed, id, battleId, position, collisionType, collisionsEnabled, shape))
};
/// The kind of its shape comes second, the measures last.
void WriteValue(ByteWriter& writer, const BattleEntityMessage& message);
void ReadValue(ByteReader& reader, BattleEntityMessage& message);

/// A contact began or ended.
struct CollisionMessage {
  int entity1 = 0;   // who was hit
  int entity2 = -1;  // by whom; -1 for a wall
  Vec3 position{0};
  bool collisionExit = false;
  DESCRIBE(CollisionMessage, Nothing, FIELDS(entity1, entity2, position, collisionExit))
};

/// All entities of one battle on one side, by their ids.
class BattleEntitySystem {
 public:
  /// None for an unknown id.
  BattleEntity* GetById(int id) const;
  /// The entity of that id, which is made where there is none. One of another kind of shape keeps its own.
  BattleEntity& Bind(int id, CollisionType type, const EntityShape& shape, Vec3 position);
  /// With an id of its own, for the server.
  BattleEntity& Create(CollisionType type, const EntityShape& shape, Vec3 position);
  /// Raises OnDestroyed first, while it can still be found.
  void Destroy(int id);
  void Clear() { m_entities.clear(); }
  size_t Count() const { return m_entities.size(); }

  void OnEntityUpdated(const BattleEntityMessage& message);
  void OnEntityDestroyed(const BattleEntityMessage& message);
  void OnEntityCollided(const CollisionMessage& message);

 private:
  std::vector<Owned<BattleEntity>> m_entities;
  int m_nextId = 1;
};
