#pragma once
#include <concepts>
#include <cstdint>
#include <exception>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

struct TaskFrame;

/// Identity of whatever can end: a slot and how often that slot was used. Stays equal to itself after the end.
struct Key {
  uint32_t slot = 0;
  uint32_t generation = 0;  // 0: never belonged to anybody
  bool operator==(const Key&) const = default;
  bool Live() const { return generation != 0 && s_generations[slot] == generation; }

 private:
  friend class Owner;
  static const uint32_t* s_generations;  // how often each slot was used; Owner.cpp keeps them
};

/// Base of objects, components, services and game states: whatever can end. Main thread only.
/// When it ends, its tasks, its listeners and its tweens end with it, quietly, and every Ref reads as none.
class Owner {
 public:
  Owner();
  Owner(const Owner&) = delete;
  Owner& operator=(const Owner&) = delete;
  virtual ~Owner();

  /// Ends tasks and handles now; the memory may live on for a while. A second call does nothing.
  void End();
  /// Ends only those of its routines that are waiting or running; tasks go on.
  void StopRoutines();
  Key key() const { return m_key; }
  bool Ended() const { return !m_key.Live(); }
  /// What log lines call it; an object gives its path in the tree.
  virtual std::string LogName() const { return {}; }

 private:
  friend struct TaskFrame;
  void StopTasks(bool routinesOnly);
  Key m_key;
  TaskFrame* m_tasks = nullptr;  // newest first
};

/// For log lines: "a task of Shop of Menu/Panel", or only "a task" where the owner has no name.
std::string WithOwner(std::string_view what, const Owner* owner);

/// Thrown by a Ref that is used after its target's end, or before anybody has set it.
struct UsedAfterEnd : std::exception {
  bool wasSet;
  explicit UsedAfterEnd(bool set = true) : wasSet(set) {}
  const char* what() const noexcept override;
};

/// How everyone but its one owner refers to an Owner, also by an interface it implements.
template <class T> class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  template <class U>
  requires(std::derived_from<U, Owner>&& std::is_convertible_v<U*, T*>) Ref(U* target)
      : m_target(target), m_key(target ? static_cast<const Owner*>(target)->key() : Key{}) {}
  template <class U>
  requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other) : m_target(other.m_target), m_key(other.m_key) {}

  T* Get() const { return m_key.Live() ? m_target : nullptr; }
  explicit operator bool() const { return m_key.Live(); }
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (!m_key.Live()) throw UsedAfterEnd(m_key.generation != 0);
    return *m_target;
  }
  Key key() const { return m_key; }
  /// Compares identity: a Ref still equals itself after its target's end.
  template <class U> bool operator==(const Ref<U>& other) const { return m_key == other.key(); }
  bool operator==(const Owner* other) const { return m_key == (other ? other->key() : Key{}); }
  bool operator==(std::nullptr_t) const { return !m_key.Live(); }

  /// For registers that forget the type: the pointer must have come from a Ref<T>.
  static Ref FromRaw(void* target, Key key) {
    Ref ref;
    ref.m_target = static_cast<T*>(target);
    ref.m_key = key;
    return ref;
  }

 private:
  template <class> friend class Ref;
  T* m_target = nullptr;
  Key m_key;
};

template <class T> Ref(T*) -> Ref<T>;

/// Owns a service: ends it before it deletes it, so that its tasks never see a half-destroyed owner.
template <class T> class Owned {
 public:
  Owned() = default;
  explicit Owned(T* target) : m_target(target) {}
  Owned(Owned&& other) noexcept : m_target(std::exchange(other.m_target, nullptr)) {}
  template <class U>
  requires std::is_convertible_v<U*, T*> Owned(Owned<U>&& other)
  noexcept : m_target(other.Release()) {}
  Owned& operator=(Owned other) noexcept {
    std::swap(m_target, other.m_target);
    return *this;
  }
  ~Owned() { Reset(); }

  void Reset() {
    if (T* target = std::exchange(m_target, nullptr)) {
      target->End();
      delete target;
    }
  }
  T* Release() { return std::exchange(m_target, nullptr); }
  T* Get() const { return m_target; }
  T* operator->() const { return m_target; }
  T& operator*() const { return *m_target; }
  explicit operator bool() const { return m_target != nullptr; }
  template <class U>
  requires std::is_convertible_v<T*, U*>
  operator Ref<U>() const { return Ref<U>(m_target); }

 private:
  T* m_target = nullptr;
};

template <class T, class... Args> Owned<T> Make(Args&&... args) { return Owned<T>(new T(std::forward<Args>(args)...)); }
