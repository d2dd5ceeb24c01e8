#include "game/ui/framework/screens/ScreenOptimizer.h"

void ScreenOptimizer::Optimize() {
  Release();
  m_isOptimized = true;
  if (m_backgroundImage) {
    m_capturedSprite = m_cameraToTextureBaker->GetCameraCaptureSprite();
    m_backgroundImage->SetSprite(m_capturedSprite);
    m_backgroundImage->SetEnabled(true);
  }
  m_screenManager->DisableRendering(m_disableRootScreen);
  m_popupManager->DisableRendering();
}

void ScreenOptimizer::Release() {
  if (!std::exchange(m_isOptimized, false)) return;
  if (m_popupManager) m_popupManager->EnableRendering();
  if (m_screenManager) m_screenManager->EnableRendering(m_disableRootScreen);
  if (!m_backgroundImage) return;
  m_backgroundImage->SetEnabled(false);
  m_backgroundImage->SetSprite({});
  if (m_cameraToTextureBaker) m_cameraToTextureBaker->ReleaseSprite(std::exchange(m_capturedSprite, {}));
}
