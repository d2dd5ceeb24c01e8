#include "game/ui/framework/layer/CameraToTextureBaker.h"

#include "engine/render/RenderTexture.h"
#include "engine/render/world/Cameras.h"
#include "engine/ui/Canvases.h"

Asset<Sprite> CameraToTextureBaker::GetCameraCaptureSprite() {
  RenderTexture target(TheCanvases().screen(), true, "still picture");
  if (Gpu::Context()) {
    target.Clear({0, 0, 0, 1});
    DrawInto into(target);
    TheCameras().Draw();
    TheCanvases().Draw();
  }
  Asset<Sprite> sprite = Sprite::Of(target.texture(), {0, 0});
  m_bakedResults.push_back(sprite);
  return sprite;
}
