#pragma once
#include "engine/objects/Component.h"
#include "engine/render/Sprite.h"

/// Takes pictures of the whole screen, together with the interface. A picture exists until ReleaseSprite() is called.
class CameraToTextureBaker : public Component {
 public:
  /// Without a window the picture has the right size, but is empty.
  Asset<Sprite> GetCameraCaptureSprite();
  /// Ignores pictures that aren't from here, or were already released.
  void ReleaseSprite(const Asset<Sprite>& sprite) { std::erase(m_bakedResults, sprite); }
  size_t HeldPictures() const { return m_bakedResults.size(); }

 private:
  std::vector<Asset<Sprite>> m_bakedResults;
  COMPONENT(CameraToTextureBaker, Component)
};
