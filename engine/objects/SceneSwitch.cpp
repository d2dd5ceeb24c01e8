// The part of World that replaces one scene by another.
#include "engine/base/Log.h"
#include "engine/base/MainLoop.h"
#include "engine/base/Time.h"
#include "engine/objects/SceneLoadState.h"
#include "engine/objects/TemplateData.h"
#include "engine/objects/Walk.h"
#include "engine/objects/World.h"

namespace {
Task<> WatchScene(std::shared_ptr<SceneLoadState> load) {
  co_await load->scene.Loaded();
  if (load->status != SceneLoadStatus::Loading) co_return;
  if (!load->scene) {
    LogError("scene \"{}\" cannot be loaded:\n{}", load->address, load->scene.failure());
    load->Fail(load->scene.failure());
  } else {
    load->status = SceneLoadStatus::Ready;
    load->loaded.Set(true);
  }
}
}  // namespace

SceneLoad World::LoadScene(std::string_view address, bool activate) {
  if (m_load && m_load->status != SceneLoadStatus::Failed) m_load->Fail("another scene was asked for: " + std::string(address));
  m_load = std::make_shared<SceneLoadState>();
  m_load->address = address;
  m_load->mayActivate = activate;
  m_load->scene = Assets().Load<SceneData>(address);
  WatchScene(m_load).Forget();
  return SceneLoad(m_load);
}

void World::DestroyScene() {
  for (Object* root : SceneRoots())
    if (!root->Ended()) Destroy(root);
}

void World::SwitchScene() {
  if (!m_load || m_load->status != SceneLoadStatus::Ready || !m_load->mayActivate) return;
  std::shared_ptr<SceneLoadState> load = std::move(m_load);
  std::string old = std::exchange(m_sceneName, {});
  DestroyScene();
  if (!old.empty()) sceneUnloaded(old);
  Time().sceneStart = Time().game;

  size_t slash = load->address.rfind('/');
  m_sceneName = slash == load->address.npos ? load->address : load->address.substr(slash + 1);
  std::vector<Object*> roots;
  for (auto& root : load->scene->Build(*this)) roots.push_back(&Adopt(std::move(root), nullptr));
  for (Object* root : roots) root->m_held = false;
  Walk walk(*this);
  walk.Refresh(roots);
  if (!walk.refusal.empty()) {
    load->Fail(walk.refusal);
    return;
  }
  load->status = SceneLoadStatus::Active;
  load->loaded.Set(true);
  sceneLoaded(m_sceneName);
  load->finished.Set(true);
  MainLoop::Get().RunFinished();
}
