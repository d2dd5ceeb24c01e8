#pragma once
// A simple physics for battles: x points across the arena, y up, and z from one side's monster to the other's.
#include <variant>

#include "engine/base/Signal.h"
#include "engine/net/Wire.h"
#include "game/records/tables/IScaledDef.h"

class BattleEntity;

/// What an entity belongs to: a monster or a shot.
class ICollideable {
 public:
  virtual ~ICollideable() = default;
  /// `effect` is the skill or buff of the other entity. Null if that is a monster.
  virtual bool CanCollideWith(const BattleEntity& entity, const IScaledDef* effect) = 0;
  virtual const IScaledDef* GetBattleEffectorData() const { return nullptr; }
};

struct SphereEntity {
  float radius = 0;
  bool operator==(const SphereEntity&) const = default;
};
/// A line with a thickness, from the entity's position to this end.
struct CapsuleEntity {
  Vec3 endSpherePosition{0};
  float radius = 0;
  bool operator==(const CapsuleEntity&) const = default;
};
struct BoxEntity {
  float width = 0, height = 0, depth = 0;
  bool operator==(const BoxEntity&) const = default;
};
using EntityShape = std::variant<SphereEntity, CapsuleEntity, BoxEntity>;
/// Writes and reads the kind of the shape, and then its measures.
void WriteValue(ByteWriter& writer, const EntityShape& shape);
void ReadValue(ByteReader& reader, EntityShape& shape);
// Write or read only the kind or only the measures, for records that have something between them.
void WriteMeasures(ByteWriter& writer, const EntityShape& shape);
EntityShape ReadKind(ByteReader& reader);
void ReadMeasures(ByteReader& reader, EntityShape& shape);

enum class CollisionType { MONSTER, PROJECTILE, GIZMO };
ENUM(CollisionType, MONSTER, PROJECTILE, GIZMO)

/// At which walls an entity stops.
enum BoundaryCollisionFlags : uint32_t { NoBoundary = 0, Ground = 1, Ceil = 2, SideWalls = 4, BackWalls = 8 };

/// A simple shape in the arena that can touch others. The server and each client have their own.
class BattleEntity : public Owner {
 public:
  static constexpr float groundLevel = -0.2f, ceilingLevel = 100, backWall = 17;

  Signal<> OnSizeChanged;
  Signal<BattleEntity*, Vec3> OnCollisionEnter;  // the other entity, which is null for a wall, and the place
  Signal<BattleEntity*> OnCollisionExit;
  Signal<> OnDestroyed;

  BattleEntity(int id, CollisionType type, EntityShape shape, Vec3 position = Vec3(0))
      : position(position), id(id), collisionType(type), m_shape(std::move(shape)) {}

  Vec3 position;
  const int id;  // no other entity of the battle has it
  const CollisionType collisionType;
  bool collisionsEnabled = true;
  uint32_t boundaryCollisionFlags = Ground | Ceil | SideWalls | BackWalls;
  Ref<ICollideable> collideable;

  const EntityShape& shape() const { return m_shape; }
  /// Raises OnSizeChanged if this changes the size.
  void SetShape(const EntityShape& shape);
  float GetWidth() const;   // its extent along x
  float GetHeight() const;  // its extent along y
  float GetDepth() const;   // its extent along z

  /// Whether the two shapes touch. Capsules never do.
  bool CollidesWith(const BattleEntity& other) const;
  /// Whether it has reached a wall at which it must stop. There are no side walls.
  bool CollidesWithBoundaries() const;
  bool HasBoundaryCollisionFlag(uint32_t flags) const { return (boundaryCollisionFlags & flags) == flags; }
  /// Asks whomever it belongs to. True if it belongs to nobody.
  bool CanCollideWith(const BattleEntity& entity, const IScaledDef* effect) const;

  /// Remember what it touches, and raise the events. `other` is null for a wall.
  void CollisionEnter(BattleEntity* other, Vec3 collisionPoint);
  void CollisionExit(BattleEntity* other);
  bool WasCollidingWith(int entityId) const { return std::ranges::count(m_touching, entityId) > 0; }
  void ClearCollisionWith(int entityId) { std::erase(m_touching, entityId); }

 private:
  EntityShape m_shape;
  std::vector<int> m_touching;  // the ids of what it touches; −1 stands for a wall
};
