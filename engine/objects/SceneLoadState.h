#pragma once
#include "engine/assets/AssetStore.h"
#include "engine/base/Threads.h"
#include "engine/objects/SceneLoad.h"

struct SceneData;

/// What the World and the handles of one scene load share.
struct SceneLoadState {
  std::string address;
  Asset<SceneData> scene;
  SceneLoadStatus status = SceneLoadStatus::Loading;
  bool mayActivate = true;
  std::string failure;
  Completion<bool> loaded;
  Completion<bool> finished;

  void Fail(std::string why) {
    status = SceneLoadStatus::Failed;
    failure = std::move(why);
    loaded.Set(false);
    finished.Set(false);
  }
};
