#pragma once
#include "engine/animation/Timeline.h"
#include "game/ui/framework/screens/ScreenContracts.h"

/// A 3D scene that is visible together with a screen. It may play a short film at the beginning and at the end.
class Scene : public Component, public IScene {
 public:
  /// Ends with the film, but not before the time that the template says.
  Task<> Show() override;
  Task<> Hide() override;
  /// If the screen survives scene loads, this does, too.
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
