#pragma once
#include "engine/objects/Component.h"
#include "engine/render/Sprite.h"

/// Takes still pictures of all that shows now, the interface included. A picture lives until it is given back.
class CameraToTextureBaker : public Component {
 public:
  /// Without a window it has the right size and shows nothing.
  Asset<Sprite> GetCameraCaptureSprite();
  /// One that isn't from here, or was given back already, changes nothing.
  void ReleaseSprite(const Asset<Sprite>& sprite) { std::erase(m_bakedResults, sprite); }
  size_t HeldPictures() const { return m_bakedResults.size(); }

 private:
  std::vector<Asset<Sprite>> m_bakedResults;
  COMPONENT(CameraToTextureBaker, Component)
};
