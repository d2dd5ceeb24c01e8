#pragma once
#include "engine/ui/Image.h"
#include "game/ui/framework/layer/CameraToTextureBaker.h"
#include "game/ui/framework/screens/ScreenContracts.h"

/// Saves time while a full-screen popup is open: a picture replaces what is below it, which isn't drawn any more.
class ScreenOptimizer : public Component, public IScreenOptimizer {
 public:
  static constexpr bool single = true;
  void Optimize() override;
  void Release() override;

 private:
  Ref<Image> m_backgroundImage;      // if it is empty, nothing replaces what is below
  bool m_disableRootScreen = false;  // only for popups, as a screen would hide itself
  Ref<CameraToTextureBaker> m_cameraToTextureBaker;
  Ref<IScreenManager> m_screenManager;
  Ref<IPopupManager> m_popupManager;
  Asset<Sprite> m_capturedSprite;
  bool m_isOptimized = false;
  COMPONENT(ScreenOptimizer, Component,
            FIELDS(m_backgroundImage, m_disableRootScreen) INJECTED(m_cameraToTextureBaker, m_screenManager, m_popupManager))
};
