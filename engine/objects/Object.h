#pragma once
#include <concepts>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Class.h"
#include "engine/objects/Component.h"
#include "engine/objects/Rect.h"
#include "engine/objects/Transform.h"

class World;

/// What an object keeps when its parent changes: its place beside the parent, or its place in the world.
enum class Keep { Local, World };

/// What has changed about an object since the canvases were laid out. ChangedTree: it has other children or components, or others
/// of them are awake.
enum Change : uint8_t { ChangedPlace = 1, ChangedTree = 2, ChangedLook = 4 };

/// A thing in the scene: a name, a place, children and components. Owned by its parent, a root by the World;
/// everyone else holds a Ref. Made with World::Create and Instantiate, ended with World::Destroy.
class Object final : public Owner {
 public:
  std::string name;
  Transform transform{*this};
  bool hit = true;    // whether pointers notice it; only what draws something can be hit
  uint8_t layer = 0;  // cameras draw only some layers

  ~Object() override;

  // An object is active if it and all above it are switched on. SetActive() calls the components' hooks before it returns.
  void SetActive(bool active);
  bool activeSelf() const { return m_activeSelf; }
  bool IsActive() const { return m_activeInTree; }

  // The tree, with inactive children. Children() is a copy, so a loop over it may destroy objects.
  Object* parent() const { return m_parent; }
  Object& root();
  /// Without a parent it becomes a root of the scene. Components that wake or fall asleep do so before it returns.
  void SetParent(Object* parent, Keep keep = Keep::Local);
  std::vector<Object*> Children() const;
  size_t childCount() const { return m_children.size(); }
  Object* Child(size_t index) const { return index < m_children.size() ? m_children[index].get() : nullptr; }
  /// Finds a child by its name, or anything below by its path: "Panel/Home".
  Object* Child(std::string_view path) const;
  int index() const;
  /// Changes its place among its siblings. A number that is too large means the last place.
  void SetIndex(int index);

  /// Null for an object that isn't on a canvas.
  Rect* rect() const { return m_rect.get(); }
  /// Gives it a rectangle if it has none yet, and all below it too.
  Rect& NeedRect();

  const std::string& tag() const;
  void SetTag(std::string_view tag);

  // Components, by class or by an interface that the class implements.
  template <class T> T* Get() const {
    for (auto& component : m_components)
      if (T* found = Cast<T>(*component)) return found;
    return nullptr;
  }
  template <class T> std::vector<T*> All() const;
  /// Like a loop over All(), but without making a list: `visit` may neither add nor remove components.
  template <class T, class F> void Each(F&& visit) const {
    for (auto& component : m_components)
      if (T* found = Cast<T>(*component)) visit(*found);
  }
  std::vector<Component*> Components() const;
  /// Adds the neighbours that it requires first. If the object is active, OnCreate is called before this returns.
  template <std::derived_from<Component> T> T& Add() { return static_cast<T&>(AddComponent(ClassRegistry::Of(typeid(T)))); }
  template <std::derived_from<Component> T> T& GetOrAdd() {
    T* present = Get<T>();
    return present ? *present : Add<T>();
  }
  /// `prepare` is called before any of its hooks.
  Component& AddComponent(const ClassInfo& info, const std::function<void(Component&)>& prepare = {});

  // Finds components on this object or below, or on this object or above. `inactive`: also on inactive objects.
  template <class T> T* Below(bool inactive = false) const;
  template <class T> std::vector<T*> AllBelow(bool inactive = false) const;
  template <class T> T* Above(bool inactive = true) const;
  /// Finds this object or one below by its name, also an inactive one.
  Object* Find(std::string_view name);

  /// Calls an operation by name on the first component that offers it; false when none does.
  bool Call(std::string_view operation, std::string_view argument = {});

  /// Tells the canvas above that something must be laid out or drawn anew.
  void MarkChanged(Change change);

  World& world() const { return *m_world; }
  bool IsEnding() const { return m_ending; }
  std::string LogName() const override;

 private:
  friend class World;
  friend class Component;
  friend class Transform;
  friend class TemplateData;
  friend struct Walk;

  explicit Object(World& world);
  template <class T> static T* Cast(Component& component);
  template <class T> void CollectBelow(std::vector<T*>& out, bool inactive) const;
  void RefreshActive();
  /// Adds a component without waking it.
  Component& Attach(const ClassInfo& info);

  World* m_world;
  Object* m_parent = nullptr;
  std::vector<std::unique_ptr<Object>> m_children;
  std::vector<std::unique_ptr<Component>> m_components;
  std::unique_ptr<Rect> m_rect;
  const std::string* m_tag = nullptr;  // shared by all objects with this tag
  bool m_activeSelf = true;
  bool m_activeInTree = false;
  bool m_held = false;  // still being built: nothing on it wakes, even if it is switched on
  bool m_ending = false;
  bool m_survives = false;  // stays when the scene is replaced
  uint8_t m_changes = 0;
  uint32_t m_serial;  // order of creation
};

template <class T> T* Object::Cast(Component& component) {
  if constexpr (std::is_same_v<T, Component>) {
    return &component;
  } else if (component.Ended()) {
    return nullptr;
  } else {
    return dynamic_cast<T*>(&component);
  }
}

template <class T> std::vector<T*> Object::All() const {
  std::vector<T*> all;
  for (auto& component : m_components)
    if (T* found = Cast<T>(*component)) all.push_back(found);
  return all;
}

template <class T> T* Object::Below(bool inactive) const {
  if (!inactive && !m_activeInTree) return nullptr;
  if (T* here = Get<T>()) return here;
  for (auto& child : m_children)
    if (T* found = child->Below<T>(inactive)) return found;
  return nullptr;
}

template <class T> void Object::CollectBelow(std::vector<T*>& out, bool inactive) const {
  if (!inactive && !m_activeInTree) return;
  for (auto& component : m_components)
    if (T* found = Cast<T>(*component)) out.push_back(found);
  for (auto& child : m_children) child->CollectBelow(out, inactive);
}

template <class T> std::vector<T*> Object::AllBelow(bool inactive) const {
  std::vector<T*> all;
  CollectBelow(all, inactive);
  return all;
}

template <class T> T* Object::Above(bool inactive) const {
  for (const Object* object = this; object; object = object->m_parent)
    if (inactive || object->m_activeInTree)
      if (T* found = object->Get<T>()) return found;
  return nullptr;
}
