#pragma once
#include "game/battle/entities/BattleEntity.h"

/// The state of an entity on the server, or the news that it has ended.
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
/// In the message, the kind of the shape is the second value, and its measures are the last.
void WriteValue(ByteWriter& writer, const BattleEntityMessage& message);
void ReadValue(ByteReader& reader, BattleEntityMessage& message);

/// The news that two entities begin or cease to touch each other.
struct CollisionMessage {
  int entity1 = 0;   // the entity that was touched
  int entity2 = -1;  // the one that touched it; −1 for a wall
  Vec3 position{0};
  bool collisionExit = false;
  DESCRIBE(CollisionMessage, Nothing, FIELDS(entity1, entity2, position, collisionExit))
};

/// All entities of one battle, by their ids. The server and each client have their own list.
class BattleEntitySystem {
 public:
  /// Null if the id is unknown.
  BattleEntity* GetById(int id) const;
  /// Finds the entity with this id, or makes it if there is none. If it exists with another kind of shape, it keeps that.
  BattleEntity& Bind(int id, CollisionType type, const EntityShape& shape, Vec3 position);
  /// Server: makes an entity with a new id.
  BattleEntity& Create(CollisionType type, const EntityShape& shape, Vec3 position);
  /// Removes an entity. OnDestroyed is raised before that, while it can still be found.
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
