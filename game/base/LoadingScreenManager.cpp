#include "game/base/LoadingScreenManager.h"

#include "engine/base/Log.h"
#include "game/base/GameEvents.h"

void LoadingScreenManager::OnAwake() { Instance(); }

void LoadingScreenManager::InitializeSingleton() { mCanvas = object->Get<Canvas>(); }

Task<> LoadingScreenManager::Show() {
  static constexpr int shownMilliseconds = 1250;
  mChanges.Begin();
  mCanvas->SetEnabled(false);
  Asset<Sprite> background = co_await LoadBackgroundImage();
  backgroundImage->SetSprite(background);
  backgroundImage->SetColor({1, 1, 1, 1});
  backgroundImage->SetKeepAspect(true);
  mCanvas->SetEnabled(true);
  OnShow();
  co_await Milliseconds(shownMilliseconds);
  GameEvents().OnLoadingScreenReady();
}

void LoadingScreenManager::Hide() {
  OnHide();
  HideSoon(mChanges.Begin()).Forget();
}

Task<> LoadingScreenManager::HideSoon(Latest::Ticket newest) {
  co_await Frames(2);  // by then the screen below has been drawn
  if (newest) mCanvas->SetEnabled(false);
}

Task<Asset<Sprite>> LoadingScreenManager::LoadBackgroundImage() {
  mBackground = Assets().Load<Sprite>("LoadingScreenBackground");
  if (mBackground.status() == AssetStatus::Invalid)
    LogError("[LoadingScreenManager] Couldn't download loading screen background {}", mBackground.failure());
  co_await mBackground.Loaded();
  if (mBackground) co_return mBackground;
  Asset<Sprite> standard = Assets().Load<Sprite>(mDefaultBackgroundImage);
  co_await standard.Loaded();
  co_return standard;
}
