#include "engine/objects/Component.h"

#include "engine/objects/Object.h"
#include "engine/objects/Walk.h"
#include "engine/objects/World.h"

Component::~Component() = default;
void Component::OnCreate() {}
void Component::OnEnable() {}
void Component::OnStart() {}
void Component::OnUpdate(float) {}
void Component::OnLateUpdate(float) {}
void Component::OnDisable() {}
void Component::OnDestroy() {}

World& Component::world() const { return object->world(); }

std::string Component::LogName() const {
  std::string name = m_class ? m_class->name : "a component";
  return object ? name + " of " + object->LogName() : name;
}

void Component::SetEnabled(bool enabled) {
  if (m_enabledFlag == enabled) return;
  m_enabledFlag = enabled;
  if (object && object->IsActive()) Walk(object->world()).Refresh(*this);
}

bool Component::ComesBefore(const Component& other) const {
  return m_class->order != other.m_class->order ? m_class->order < other.m_class->order : m_serial < other.m_serial;
}
