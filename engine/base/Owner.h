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

/// Identifies an Owner, even after its end: the number of a slot, and how often that slot has been used.
struct Key {
  uint32_t slot = 0;
  uint32_t generation = 0;  // 0 in a key that has never belonged to anybody
  bool operator==(const Key&) const = default;
  bool Live() const { return generation != 0 && s_generations[slot] == generation; }

 private:
  friend class Owner;
  static const uint32_t* s_generations;  // how often each slot was used; Owner.cpp keeps them
};

/// The base of everything that can end: objects, components, services, game states. Its tasks, listeners and tweens end with it,
/// and every Ref to it is null from then on. It belongs to the main thread.
class Owner {
 public:
  Owner();
  Owner(const Owner&) = delete;
  Owner& operator=(const Owner&) = delete;
  virtual ~Owner();

  /// Ends it, though its memory may live on for a while. A second call does nothing.
  void End();
  /// Ends its routines, but not its tasks.
  void StopRoutines();
  Key key() const { return m_key; }
  bool Ended() const { return !m_key.Live(); }
  /// How the log names it. An object gives its path in the tree.
  virtual std::string LogName() const { return {}; }

 private:
  friend struct TaskFrame;
  void StopTasks(bool routinesOnly);
  Key m_key;
  TaskFrame* m_tasks = nullptr;  // newest first
};

/// For the log: "a task of Shop of Menu/Panel", or only "a task" if the owner has no name.
std::string WithOwner(std::string_view what, const Owner* owner);

/// Thrown when somebody uses a Ref that is null, often because its target has ended.
struct UsedAfterEnd : std::exception {
  bool wasSet;
  explicit UsedAfterEnd(bool set = true) : wasSet(set) {}
  const char* what() const noexcept override;
};

/// Refers to something that may end, by its class or by an interface. After the end it is null.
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
  /// Whether both refer to the same thing, even if that has ended.
  template <class U> bool operator==(const Ref<U>& other) const { return m_key == other.key(); }
  bool operator==(const Owner* other) const { return m_key == (other ? other->key() : Key{}); }
  bool operator==(std::nullptr_t) const { return !m_key.Live(); }

  /// Makes a Ref again of what a list without types has kept. The pointer must come from a Ref<T>.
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

/// Owns a service, and ends it before deleting it, so that its tasks never see it half destroyed.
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
