#pragma once
#include <memory>
#include <string>

#include "engine/base/Task.h"

enum class SceneLoadStatus { None, Loading, Ready, Active, Failed };

struct SceneLoadState;

/// How far the loading of a scene has come. An empty one has the status None.
class SceneLoad {
 public:
  SceneLoad() = default;
  explicit SceneLoad(std::shared_ptr<SceneLoadState> state) : m_state(std::move(state)) {}

  SceneLoadStatus status() const;
  /// From 0 to 1.
  float progress() const;
  /// All mistakes in the scene's file, one in each line.
  std::string failure() const;
  /// Lets the scene take over as soon as it is ready.
  void Activate();
  /// Waits until the scene has taken over. False if it couldn't be loaded.
  Task<bool> Finished() const;
  /// Waits until the scene could take over. False if it couldn't be loaded.
  Task<bool> Loaded() const;

 private:
  std::shared_ptr<SceneLoadState> m_state;
};
