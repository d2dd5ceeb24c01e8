#pragma once
#include "engine/base/Math.h"

class Object;

/// Place, turn and scale of an object, to its parent or in the world; right at once after any change.
/// For an object on a canvas, x and y of the local position come from its Rect.
class Transform {
 public:
  explicit Transform(Object& object) : m_object(object) {}
  Transform(const Transform&) = delete;

  Vec3 localPosition() const;
  void SetLocalPosition(Vec3 position);
  Quat localRotation() const { return m_rotation; }
  void SetLocalRotation(Quat rotation);
  Vec3 localScale() const { return m_scale; }
  void SetLocalScale(Vec3 scale);
  void SetLocalScale(float scale) { SetLocalScale(Vec3(scale)); }

  Vec3 position() const;
  void SetPosition(Vec3 position);
  Quat rotation() const;
  void SetRotation(Quat rotation);
  /// The product of all scales above; exact while turned parents scale evenly.
  Vec3 scale() const;
  void SetScale(Vec3 scale);
  Vec3 forward() const { return rotation() * Vec3(0, 0, 1); }
  Vec3 up() const { return rotation() * Vec3(0, 1, 0); }
  Vec3 right() const { return rotation() * Vec3(1, 0, 0); }

  Matrix LocalMatrix() const;
  /// From this object's space to the world's.
  Matrix WorldMatrix() const;
  Vec3 ToWorld(Vec3 localPoint) const;
  Vec3 ToLocal(Vec3 worldPoint) const;
  // As if no object here or above were scaled.
  Vec3 ToWorldUnscaled(Vec3 localPoint) const { return position() + rotation() * localPoint; }
  Vec3 ToLocalUnscaled(Vec3 worldPoint) const { return glm::inverse(rotation()) * (worldPoint - position()); }

 private:
  friend class Object;
  friend class TemplateData;
  const Transform* Parent() const;
  void Changed();

  Object& m_object;
  Vec3 m_position{0, 0, 0};
  Quat m_rotation{1, 0, 0, 0};
  Vec3 m_scale{1, 1, 1};
};
