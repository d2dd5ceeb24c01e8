#include "game/ui/framework/stages/Scene.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/World.h"
#include "game/ui/framework/stages/StageFade.h"

void Scene::OnCreate() {
  for (Ref<Timeline> cinematic : {m_introCinematic, m_outroCinematic})
    if (cinematic) cinematic->object->SetActive(false);
  if (m_camera) m_initialCamPos = m_camera->transform.localPosition();
}

Task<> Scene::PlayCinematic(Ref<Timeline> cinematic, float minSeconds) {
  float seconds = minSeconds;
  if (cinematic) {
    cinematic->object->SetActive(true);
    cinematic->Play();
    seconds = std::max(seconds, cinematic->duration());
  }
  if (seconds > 0) co_await Milliseconds(std::trunc(seconds * 1000));
  if (cinematic) cinematic->object->SetActive(false);
}

Task<> Scene::Show() {
  object->SetActive(true);
  StageFade::Begin(*object, true);
  return PlayCinematic(m_introCinematic, m_minIntroWaitSeconds);
}

Task<> Scene::Hide() {
  co_await PlayCinematic(m_outroCinematic, m_minOutroWaitSeconds);
  StageFade::Begin(*object, false);
  object->SetActive(false);
}

void Scene::SendHierarchyToRoot() {
  std::vector<Object*> sceneRoots = world().SceneRoots();
  bool survives = !std::ranges::count(sceneRoots, &object->root());
  Vec3 scale = object->transform.localScale();
  object->SetParent(nullptr, Keep::World);
  object->transform.SetLocalScale(scale);  // the canvas has another scale for each screen size
  if (survives) world().SurviveScenes(*object);
}

void Scene::Destroy() { world().Destroy(object); }

void Scene::ResetCameraPos() {
  if (m_camera) m_camera->transform.SetLocalPosition(m_initialCamPos);
}
