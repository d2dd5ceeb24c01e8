#pragma once
#include "engine/animation/Timeline.h"
#include "game/ui/framework/screens/ScreenContracts.h"

/// The stage in the world that shows with a screen, with a short film at the beginning and one at the end.
class Scene : public Component, public IScene {
 public:
  /// Takes as long as its film, and at least the template's time.
  Task<> Show() override;
  Task<> Hide() override;
  /// Survives scene loads if its screen does.
  void SendHierarchyToRoot() override;
  void Destroy() override;
  void DisableRendering() override { object->SetActive(false); }
  void EnableRendering() override { object->SetActive(true); }
  void ResetCameraPos() override;

 protected:
  void OnCreate() override;

 private:
  Task<> PlayCinematic(Ref<Timeline> cinematic, float minSeconds);

  Ref<Timeline> m_introCinematic;
  float m_minIntroWaitSeconds = 0;
  Ref<Timeline> m_outroCinematic;
  float m_minOutroWaitSeconds = 0;
  Ref<Object> m_camera;
  Vec3 m_initialCamPos{0, 0, 0};
  COMPONENT(Scene, Component, FIELDS(m_introCinematic, m_minIntroWaitSeconds, m_outroCinematic, m_minOutroWaitSeconds, m_camera))
};
