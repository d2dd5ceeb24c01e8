#include "game/battle/entities/BattleEntity.h"

#include "game/battle/entities/CollisionUtils.h"

namespace {
template <class... F> struct Cases : F... { using F::operator()...; };
template <class... F> Cases(F...) -> Cases<F...>;

Vec3 SizeOf(const EntityShape& shape, Vec3 position) {
  return std::visit(Cases{[](const SphereEntity& s) { return Vec3(2 * s.radius); },
                          [&](const CapsuleEntity& c) {
                            float length = glm::length(c.endSpherePosition - position);
                            return Vec3(2 * c.radius, 2 * c.radius + length, 2 * c.radius);
                          },
                          [](const BoxEntity& b) { return Vec3(b.width, b.height, b.depth); }},
                    shape);
}

bool SphereTouches(const BattleEntity& entity, Vec3 centre, float radius) {
  return (entity.HasBoundaryCollisionFlag(Ground) && centre.y - radius <= BattleEntity::groundLevel) ||
         (entity.HasBoundaryCollisionFlag(Ceil) && centre.y + radius >= BattleEntity::ceilingLevel) ||
         (entity.HasBoundaryCollisionFlag(BackWalls) && std::abs(centre.z) + radius >= BattleEntity::backWall);
}

bool BoxTouches(const BattleEntity& entity, Vec3 size) {
  constexpr Vec3 up(0, 1, 0), forward(0, 0, 1);
  auto touches = [&](float place, Vec3 normal) {
    return CollisionUtils::AxisAlignedBox_AxisAlignedPlane(entity.position, size, normal * place, normal);
  };
  return (entity.HasBoundaryCollisionFlag(Ground) && touches(BattleEntity::groundLevel, up)) ||
         (entity.HasBoundaryCollisionFlag(Ceil) && touches(BattleEntity::ceilingLevel, up)) ||
         (entity.HasBoundaryCollisionFlag(BackWalls) &&
          (touches(BattleEntity::backWall, forward) || touches(-BattleEntity::backWall, forward)));
}
}  // namespace

void WriteValue(ByteWriter& writer, const EntityShape& shape) {
  writer.Write(int32_t(shape.index()));
  WriteMeasures(writer, shape);
}

void WriteMeasures(ByteWriter& writer, const EntityShape& shape) {
  std::visit(Cases{[&](const SphereEntity& s) { writer.Write(s.radius); },
                   [&](const CapsuleEntity& c) { writer.Write(c.endSpherePosition, c.radius); },
                   [&](const BoxEntity& b) { writer.Write(b.width, b.height, b.depth); }},
             shape);
}

void ReadValue(ByteReader& reader, EntityShape& shape) {
  shape = ReadKind(reader);
  ReadMeasures(reader, shape);
}

EntityShape ReadKind(ByteReader& reader) {
  switch (auto kind = reader.Read<int32_t>()) {
    case 0: return SphereEntity();
    case 1: return CapsuleEntity();
    case 2: return BoxEntity();
    default: throw WireFailure(std::to_string(kind) + " is no shape");
  }
}

void ReadMeasures(ByteReader& reader, EntityShape& shape) {
  std::visit(Cases{[&](SphereEntity& s) { reader.Read(s.radius); },
                   [&](CapsuleEntity& c) { reader.Read(c.endSpherePosition, c.radius); },
                   [&](BoxEntity& b) { reader.Read(b.width, b.height, b.depth); }},
             shape);
}

void BattleEntity::SetShape(const EntityShape& shape) {
  if (m_shape == shape) return;
  m_shape = shape;
  OnSizeChanged();
}

float BattleEntity::GetWidth() const { return SizeOf(m_shape, position).x; }
float BattleEntity::GetHeight() const { return SizeOf(m_shape, position).y; }
float BattleEntity::GetDepth() const { return SizeOf(m_shape, position).z; }

bool BattleEntity::CollidesWith(const BattleEntity& other) const {
  auto* sphere = std::get_if<SphereEntity>(&m_shape);
  auto* otherSphere = std::get_if<SphereEntity>(&other.m_shape);
  auto* box = std::get_if<BoxEntity>(&m_shape);
  auto* otherBox = std::get_if<BoxEntity>(&other.m_shape);
  Vec3 size = SizeOf(m_shape, position), otherSize = SizeOf(other.m_shape, other.position);
  if (sphere && otherSphere) return CollisionUtils::Sphere_Sphere(position, sphere->radius, other.position, otherSphere->radius);
  if (sphere && otherBox) return CollisionUtils::Sphere_AxisAlignedBox(position, sphere->radius, other.position, otherSize);
  if (box && otherSphere) return CollisionUtils::Sphere_AxisAlignedBox(other.position, otherSphere->radius, position, size);
  return box && otherBox && CollisionUtils::AxisAlignedBox_AxisAlignedBox(position, size, other.position, otherSize);
}

bool BattleEntity::CollidesWithBoundaries() const {
  return std::visit(Cases{[&](const SphereEntity& s) { return SphereTouches(*this, position, s.radius); },
                          [&](const CapsuleEntity& c) {
                            return SphereTouches(*this, position, c.radius) ||
                                   SphereTouches(*this, c.endSpherePosition, c.radius);
                          },
                          [&](const BoxEntity& b) { return BoxTouches(*this, Vec3(b.width, b.height, b.depth)); }},
                    m_shape);
}

bool BattleEntity::CanCollideWith(const BattleEntity& entity, const IScaledDef* effect) const {
  return !collideable || collideable->CanCollideWith(entity, effect);
}

void BattleEntity::CollisionEnter(BattleEntity* other, Vec3 collisionPoint) {
  int otherId = other ? other->id : -1;
  if (!WasCollidingWith(otherId)) m_touching.push_back(otherId);
  if (other != this) OnCollisionEnter(other, collisionPoint);
}

void BattleEntity::CollisionExit(BattleEntity* other) {
  ClearCollisionWith(other ? other->id : -1);
  if (other != this) OnCollisionExit(other);
}
