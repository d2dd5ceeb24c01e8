#include "game/ui/framework/stages/StageFade.h"

#include "engine/objects/World.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/world/Cameras.h"
#include "engine/ui/Canvases.h"
#include "game/base/LoadingScreenManager.h"

void StageFade::Begin(Object& stage, bool comes) {
  StageFade* fade = stage.world().First<StageFade>();
  std::vector<Camera*> cameras = stage.AllBelow<Camera>();
  std::erase_if(cameras, [](const Camera* camera) { return !camera->enabled() || camera->target(); });
  if (!fade || cameras.empty() || !Gpu::Context() || LoadingScreenManager::IsShown()) return;
  if (comes && fade->HasJustBegun()) return fade->FadeOut();  // the last stage's picture is still there, and stays
  if (comes)
    for (Camera* camera : cameras) camera->SetEnabled(false);
  fade->Cover();
  if (comes)
    for (Camera* camera : cameras) camera->SetEnabled(true);
}

bool StageFade::HasJustBegun() const { return m_fading.Running() && picture->color().a > 0.4f; }

void StageFade::Cover() {
  RenderTexture before(TheCanvases().screen(), true, "stage before");
  before.Clear({0, 0, 0, 1});
  {
    DrawInto into(before);
    TheCameras().Draw();
  }
  picture->SetSprite(Sprite::Of(before.texture(), {0, 0}));
  object->Get<Canvas>()->SetEnabled(true);
  FadeOut();
}

void StageFade::FadeOut() {
  picture->SetColor({1, 1, 1, 1});
  m_fading.Cancel();
  m_fading = FadeTo(*picture, 0, 0.2f).Then([this] {
    object->Get<Canvas>()->SetEnabled(false);
    picture->SetSprite({});
  });
}
