#pragma once
#include "engine/base/Turns.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/base/SceneSingleton.h"

/// Covers everything with a picture while the game loads.
class LoadingScreenManager : public SceneSingleton<LoadingScreenManager> {
 public:
  /// Shows the screen, and ends 1250 ms after it has become visible.
  Task<> Show();
  void Hide();
  static bool IsShown() { return Existing() && Existing()->mCanvas->enabled(); }
  /// Gives the picture from the address "LoadingScreenBackground", or the template's if that can't be loaded.
  Task<Asset<Sprite>> LoadBackgroundImage();

  Signal<> OnShow;
  Signal<> OnHide;

 protected:
  void OnAwake() override;
  void InitializeSingleton() override;

 private:
  Task<> HideSoon(Latest::Ticket newest);

  Latest mChanges;  // makes a Hide() ineffective if Show() is called before the screen has gone
  Ref<Canvas> mCanvas;
  Asset<Sprite> mBackground;                 // is kept, so that the next Show() needn't wait for it
  AssetRef<Sprite> mDefaultBackgroundImage;  // is only loaded if the other picture can't be
  Ref<Image> backgroundImage;
  COMPONENT(LoadingScreenManager, SceneSingleton<LoadingScreenManager>, FIELDS(mDefaultBackgroundImage, backgroundImage))
};
