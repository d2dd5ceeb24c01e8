#pragma once
#include <memory>
#include <string>

#include "engine/base/Task.h"

enum class SceneLoadStatus { None, Loading, Ready, Active, Failed };

struct SceneLoadState;

/// A scene load under way or done. An empty one says that no load was ever started.
class SceneLoad {
 public:
  SceneLoad() = default;
  explicit SceneLoad(std::shared_ptr<SceneLoadState> state) : m_state(std::move(state)) {}

  SceneLoadStatus status() const;
  /// From 0 to 1.
  float progress() const;
  /// All mistakes of the scene, a line each.
  std::string failure() const;
  /// Lets it take over as soon as it is ready.
  void Activate();
  /// Done when the scene has taken over, or with false when it has failed.
  Task<bool> Finished() const;
  /// Done when it is ready to take over, or with false when it has failed.
  Task<bool> Loaded() const;

 private:
  std::shared_ptr<SceneLoadState> m_state;
};
