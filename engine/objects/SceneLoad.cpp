#include "engine/objects/SceneLoad.h"

#include "engine/objects/SceneLoadState.h"

SceneLoadStatus SceneLoad::status() const { return m_state ? m_state->status : SceneLoadStatus::None; }
std::string SceneLoad::failure() const { return m_state ? m_state->failure : std::string(); }

float SceneLoad::progress() const {
  if (!m_state) return 0;
  if (m_state->status == SceneLoadStatus::Active) return 1;
  if (m_state->status == SceneLoadStatus::Ready) return 0.9f;
  const AssetRecord* scene = m_state->scene.record().get();
  if (!scene || scene->needs.empty()) return 0;
  size_t ready = 0;
  for (auto& need : scene->needs) ready += need->loaded->done;
  return 0.1f + 0.8f * float(ready) / float(scene->needs.size());
}

void SceneLoad::Activate() {
  if (m_state) m_state->mayActivate = true;
}

Task<bool> SceneLoad::Finished() const { return m_state ? m_state->finished.task() : DoneTask(false); }
Task<bool> SceneLoad::Loaded() const { return m_state ? m_state->loaded.task() : DoneTask(false); }
