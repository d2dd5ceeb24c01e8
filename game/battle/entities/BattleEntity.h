#pragma once
// The battle's own small physics: x runs across the arena, y up, z along the line on which the two sides face each other.
#include <variant>

#include "engine/base/Signal.h"
#include "engine/net/Wire.h"
#include "game/records/tables/IScaledDef.h"

class BattleEntity;

/// Whom an entity stands for: a monster or a shot.
class ICollideable {
 public:
  virtual ~ICollideable() = default;
  /// `effect` is the other side's skill or buff, none for a monster.
  virtual bool CanCollideWith(const BattleEntity& entity, const IScaledDef* effect) = 0;
  virtual const IScaledDef* GetBattleEffectorData() const { return nullptr; }
};

struct SphereEntity {
  float radius = 0;
  bool operator==(const SphereEntity&) const = default;
};
/// From the entity's position to this end.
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
/// Its kind, then its measures.
void WriteValue(ByteWriter& writer, const EntityShape& shape);
void ReadValue(ByteReader& reader, EntityShape& shape);
// One after the other, where something else stands between the two.
void WriteMeasures(ByteWriter& writer, const EntityShape& shape);
EntityShape ReadKind(ByteReader& reader);
void ReadMeasures(ByteReader& reader, EntityShape& shape);

enum class CollisionType { MONSTER, PROJECTILE, GIZMO };
ENUM(CollisionType, MONSTER, PROJECTILE, GIZMO)

/// The walls that an entity respects.
enum BoundaryCollisionFlags : uint32_t { NoBoundary = 0, Ground = 1, Ceil = 2, SideWalls = 4, BackWalls = 8 };

/// One simple shape in the arena. Each side of a battle has its own.
class BattleEntity : public Owner {
 public:
  static constexpr float groundLevel = -0.2f, ceilingLevel = 100, backWall = 17;

  Signal<> OnSizeChanged;
  Signal<BattleEntity*, Vec3> OnCollisionEnter;  // with nobody where a wall was touched, and the point
  Signal<BattleEntity*> OnCollisionExit;
  Signal<> OnDestroyed;

  BattleEntity(int id, CollisionType type, EntityShape shape, Vec3 position = Vec3(0))
      : position(position), id(id), collisionType(type), m_shape(std::move(shape)) {}

  Vec3 position;
  const int id;  // unique within the battle
  const CollisionType collisionType;
  bool collisionsEnabled = true;
  uint32_t boundaryCollisionFlags = Ground | Ceil | SideWalls | BackWalls;
  Ref<ICollideable> collideable;

  const EntityShape& shape() const { return m_shape; }
  /// Raises OnSizeChanged when the size is another one.
  void SetShape(const EntityShape& shape);
  float GetWidth() const;   // along x
  float GetHeight() const;  // along y
  float GetDepth() const;   // along z

  /// Shapes that touch; capsules touch nothing.
  bool CollidesWith(const BattleEntity& other) const;
  /// Touches or passes a wall that it respects. There are none at the sides.
  bool CollidesWithBoundaries() const;
  bool HasBoundaryCollisionFlag(uint32_t flags) const { return (boundaryCollisionFlags & flags) == flags; }
  /// Its owner's answer; yes without one.
  bool CanCollideWith(const BattleEntity& entity, const IScaledDef* effect) const;

  /// Keeps who touches whom, and raises the events once each. `other` is none for a wall.
  void CollisionEnter(BattleEntity* other, Vec3 collisionPoint);
  void CollisionExit(BattleEntity* other);
  bool WasCollidingWith(int entityId) const { return std::ranges::count(m_touching, entityId) > 0; }
  void ClearCollisionWith(int entityId) { std::erase(m_touching, entityId); }

 private:
  EntityShape m_shape;
  std::vector<int> m_touching;  // -1 stands for a wall
};
