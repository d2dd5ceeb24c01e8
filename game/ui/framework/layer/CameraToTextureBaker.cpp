#include "game/ui/framework/layer/CameraToTextureBaker.h"

#include "engine/render/RenderTexture.h"
#include "engine/render/world/Cameras.h"
#include "engine/ui/Canvases.h"
#include "game/ui/framework/layer/BusyPanel.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/framework/stages/StageFade.h"

namespace {
/// Hides toasts, covers, closing screens and fading stages while this lives. They will soon disappear by themselves, but would
/// stay in a picture. Buttons that close windows are hidden, too, as the next window has its own.
class WithoutPassingThings {
 public:
  explicit WithoutPassingThings(World& world) : m_world(world) {
    for (Toast* toast : world.All<Toast>()) SwitchOff(*toast);
    for (StageFade* fade : world.All<StageFade>()) SwitchOff(*fade);
    for (BusyPanel* panel : world.All<BusyPanel>()) SwitchOff(*panel);
    for (Screen* screen : world.All<Screen>())
      if (!screen->Closing().Done()) SwitchOff(*screen);
    for (Object* button : world.Tagged("close")) SetAlpha(button, 0);
  }
  WithoutPassingThings(const WithoutPassingThings&) = delete;
  ~WithoutPassingThings() {
    for (Canvas* canvas : m_off) canvas->SetEnabled(true);
    for (Object* button : m_world.Tagged("close")) SetAlpha(button, 1);
  }

 private:
  void SwitchOff(const Component& component) {
    Canvas* canvas = component.object->Get<Canvas>();
    if (!canvas || !canvas->enabled()) return;
    canvas->SetEnabled(false);
    m_off.push_back(canvas);
  }
  static void SetAlpha(const Object* button, float alpha) {
    if (CanvasGroup* group = button->Get<CanvasGroup>()) group->SetAlpha(alpha);
  }
  World& m_world;
  std::vector<Canvas*> m_off;
};
}  // namespace

Asset<Sprite> CameraToTextureBaker::GetCameraCaptureSprite() {
  RenderTexture target(TheCanvases().screen(), true, "still picture");
  if (Gpu::Context()) {
    WithoutPassingThings without(world());
    target.Clear({0, 0, 0, 1});
    TheCameras().DrawTextures();  // in the last frames they may not have been visible
    DrawInto into(target);
    TheCameras().Draw();
    TheCanvases().Draw();
  }
  Asset<Sprite> sprite = Sprite::Of(target.texture(), {0, 0});
  m_bakedResults.push_back(sprite);
  return sprite;
}
