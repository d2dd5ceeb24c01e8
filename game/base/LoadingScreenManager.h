#pragma once
#include "engine/base/Turns.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/base/SceneSingleton.h"

/// Covers everything while the game loads. Visible exactly while its canvas is on.
class LoadingScreenManager : public SceneSingleton<LoadingScreenManager> {
 public:
  /// Done 1250 ms after it has become visible.
  Task<> Show();
  void Hide();
  /// It hides everything else.
  static bool IsShown() { return Existing() && Existing()->mCanvas->enabled(); }
  /// From the content at "LoadingScreenBackground", else the template's own picture.
  Task<Asset<Sprite>> LoadBackgroundImage();

  Signal<> OnShow;
  Signal<> OnHide;

 protected:
  void OnAwake() override;
  void InitializeSingleton() override;

 private:
  Task<> HideSoon(Latest::Ticket newest);

  Latest mChanges;  // who shows it again at once keeps it
  Ref<Canvas> mCanvas;
  Asset<Sprite> mBackground;                 // stays loaded, so that the next Show() need not wait for it
  AssetRef<Sprite> mDefaultBackgroundImage;  // read only when it is needed
  Ref<Image> backgroundImage;
  COMPONENT(LoadingScreenManager, SceneSingleton<LoadingScreenManager>, FIELDS(mDefaultBackgroundImage, backgroundImage))
};
