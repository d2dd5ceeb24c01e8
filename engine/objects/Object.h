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

/// How a changed parent or a new copy finds its place.
enum class Keep { Local, World };

/// What changed about an object since the last layout; the canvases ask for it. Tree: its children or components, or
/// which of them are awake.
enum Change : uint8_t { ChangedPlace = 1, ChangedTree = 2, ChangedLook = 4 };

/// A thing in the scene: a name, a place, children and components. Owned by its parent, a root by the World;
/// everyone else holds a Ref. Made with World::Create and Instantiate, ended with World::Destroy.
class Object final : public Owner {
 public:
  std::string name;
  Transform transform{*this};
  bool hit = true;    // whether pointers meet it, if it draws anything
  uint8_t layer = 0;  // which cameras draw it

  ~Object() override;

  // Activity: active means its own flag and all above it. Hooks run inside the call.
  void SetActive(bool active);
  bool activeSelf() const { return m_activeSelf; }
  bool IsActive() const { return m_activeInTree; }

  // The tree. Inactive children count; the lists are copies, so a loop may destroy what it visits.
  Object* parent() const { return m_parent; }
  Object& root();
  /// None makes it a root of the scene. Its components wake or fall asleep inside the call.
  void SetParent(Object* parent, Keep keep = Keep::Local);
  std::vector<Object*> Children() const;
  size_t childCount() const { return m_children.size(); }
  Object* Child(size_t index) const { return index < m_children.size() ? m_children[index].get() : nullptr; }
  /// By a name or a path with slashes: "Panel/Home".
  Object* Child(std::string_view path) const;
  int index() const;
  /// Clamped to the end.
  void SetIndex(int index);

  /// Its rectangle, if it lies on a canvas.
  Rect* rect() const { return m_rect.get(); }
  /// Makes it a rectangle if it isn't one yet; what lies in a rectangle is one.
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
  /// The same without a list: `visit` adds and removes none.
  template <class T, class F> void Each(F&& visit) const {
    for (auto& component : m_components)
      if (T* found = Cast<T>(*component)) visit(*found);
  }
  std::vector<Component*> Components() const;
  /// Runs OnCreate inside the call when the object is active. Its required neighbours come first.
  template <std::derived_from<Component> T> T& Add() { return static_cast<T&>(AddComponent(ClassRegistry::Of(typeid(T)))); }
  template <std::derived_from<Component> T> T& GetOrAdd() {
    T* present = Get<T>();
    return present ? *present : Add<T>();
  }
  /// `prepare` runs before any hook.
  Component& AddComponent(const ClassInfo& info, const std::function<void(Component&)>& prepare = {});

  // Look-ups in the tree: this object first, then in the tree's order. Only active objects unless asked.
  template <class T> T* Below(bool inactive = false) const;
  template <class T> std::vector<T*> AllBelow(bool inactive = false) const;
  template <class T> T* Above(bool inactive = true) const;
  /// The first object of that name here or below, inactive ones too.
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
  /// A component that nothing has woken yet.
  Component& Attach(const ClassInfo& info);

  World* m_world;
  Object* m_parent = nullptr;
  std::vector<std::unique_ptr<Object>> m_children;
  std::vector<std::unique_ptr<Component>> m_components;
  std::unique_ptr<Rect> m_rect;
  const std::string* m_tag = nullptr;  // interned
  bool m_activeSelf = true;
  bool m_activeInTree = false;
  bool m_held = false;  // being built: asleep whatever its flags say
  bool m_ending = false;
  bool m_survives = false;  // a root that outlives its scene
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
