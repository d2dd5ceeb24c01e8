#pragma once
#include "engine/base/Math.h"

class Object;

/// Position, rotation and scale of an object, beside its parent or in the world. After a change all of them are right at once. On
/// a canvas x and y of the local position come from the object's Rect.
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
  /// The product of its own scale and all above. It isn't exact below a parent that is rotated and scaled unevenly.
  Vec3 scale() const;
  void SetScale(Vec3 scale);
  Vec3 forward() const { return rotation() * Vec3(0, 0, 1); }
  Vec3 up() const { return rotation() * Vec3(0, 1, 0); }

  Matrix LocalMatrix() const;
  /// Turns points of this object's space into points of the world.
  Matrix WorldMatrix() const;
  Vec3 ToWorld(Vec3 localPoint) const;
  Vec3 ToLocal(Vec3 worldPoint) const;
  // These two ignore the scale of this object and of all above.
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
