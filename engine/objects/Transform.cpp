#include "engine/objects/Transform.h"

#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/objects/Object.h"

const Transform* Transform::Parent() const { return m_object.parent() ? &m_object.parent()->transform : nullptr; }

void Transform::Changed() { m_object.MarkChanged(ChangedPlace); }

Vec3 Transform::localPosition() const {
  const Rect* rect = m_object.rect();
  return rect ? Vec3(rect->PivotInParent(), m_position.z) : m_position;
}

void Transform::SetLocalPosition(Vec3 position) {
  if (Rect* rect = m_object.rect()) rect->SetPosition(rect->position() + Vec2(position) - rect->PivotInParent());
  if (position == m_position) return;
  m_position = position;
  Changed();
}

void Transform::SetLocalRotation(Quat rotation) {
  if (rotation == m_rotation) return;
  m_rotation = rotation;
  Changed();
}

void Transform::SetLocalScale(Vec3 scale) {
  if (scale == m_scale) return;
  m_scale = scale;
  Changed();
}

Vec3 Transform::position() const {
  const Transform* parent = Parent();
  return parent ? parent->ToWorld(localPosition()) : localPosition();
}

void Transform::SetPosition(Vec3 position) {
  const Transform* parent = Parent();
  SetLocalPosition(parent ? parent->ToLocal(position) : position);
}

Quat Transform::rotation() const {
  const Transform* parent = Parent();
  return parent ? parent->rotation() * m_rotation : m_rotation;
}

void Transform::SetRotation(Quat rotation) {
  const Transform* parent = Parent();
  SetLocalRotation(parent ? glm::inverse(parent->rotation()) * rotation : rotation);
}

Vec3 Transform::scale() const {
  const Transform* parent = Parent();
  return parent ? parent->scale() * m_scale : m_scale;
}

void Transform::SetScale(Vec3 scale) {
  const Transform* parent = Parent();
  Vec3 above = parent ? parent->scale() : Vec3(1);
  for (int axis = 0; axis < 3; axis++) scale[axis] = above[axis] == 0 ? 0 : scale[axis] / above[axis];
  SetLocalScale(scale);
}

Matrix Transform::LocalMatrix() const {
  Matrix matrix = glm::translate(Matrix(1), localPosition()) * glm::mat4_cast(m_rotation);
  return glm::scale(matrix, m_scale);
}

Matrix Transform::WorldMatrix() const {
  const Transform* parent = Parent();
  return parent ? parent->WorldMatrix() * LocalMatrix() : LocalMatrix();
}

Vec3 Transform::ToWorld(Vec3 localPoint) const {
  Vec3 point = localPosition() + m_rotation * (m_scale * localPoint);
  const Transform* parent = Parent();
  return parent ? parent->ToWorld(point) : point;
}

Vec3 Transform::ToLocal(Vec3 worldPoint) const {
  const Transform* parent = Parent();
  Vec3 point = glm::inverse(m_rotation) * ((parent ? parent->ToLocal(worldPoint) : worldPoint) - localPosition());
  for (int axis = 0; axis < 3; axis++) point[axis] = m_scale[axis] == 0 ? 0 : point[axis] / m_scale[axis];
  return point;
}
