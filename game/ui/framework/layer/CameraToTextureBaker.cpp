#include "game/ui/framework/layer/CameraToTextureBaker.h"

#include "engine/render/RenderTexture.h"
#include "engine/render/world/Cameras.h"
#include "engine/ui/Canvases.h"
#include "game/ui/framework/layer/BusyPanel.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/framework/screens/Screen.h"

namespace {
/// Toasts, covers and closing screens go by themselves; in a still picture they would stay as ghosts. Off while this lives.
class WithoutPassingThings {
 public:
  explicit WithoutPassingThings(World& world) {
    for (Toast* toast : world.All<Toast>()) SwitchOff(*toast);
    for (BusyPanel* panel : world.All<BusyPanel>()) SwitchOff(*panel);
    for (Screen* screen : world.All<Screen>())
      if (!screen->Closing().Done()) SwitchOff(*screen);
  }
  WithoutPassingThings(const WithoutPassingThings&) = delete;
  ~WithoutPassingThings() {
    for (Canvas* canvas : m_off) canvas->SetEnabled(true);
  }

 private:
  void SwitchOff(const Component& component) {
    Canvas* canvas = component.object->Get<Canvas>();
    if (!canvas || !canvas->enabled()) return;
    canvas->SetEnabled(false);
    m_off.push_back(canvas);
  }
  std::vector<Canvas*> m_off;
};
}  // namespace

Asset<Sprite> CameraToTextureBaker::GetCameraCaptureSprite() {
  RenderTexture target(TheCanvases().screen(), true, "still picture");
  if (Gpu::Context()) {
    WithoutPassingThings without(world());
    target.Clear({0, 0, 0, 1});
    DrawInto into(target);
    TheCameras().Draw();
    TheCanvases().Draw();
  }
  Asset<Sprite> sprite = Sprite::Of(target.texture(), {0, 0});
  m_bakedResults.push_back(sprite);
  return sprite;
}
