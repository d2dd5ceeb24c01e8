#pragma once
#include "engine/animation/ClipPlayer.h"
#include "engine/ui/controls/Button.h"
#include "game/ui/framework/widgets/UIWindowBase.h"

/// Plays a clip and a sound at each click.
class FXButton : public Component {
 public:
  using Required = Neighbours<Button>;
  void OnClick();

 protected:
  void OnCreate() override;

 private:
  Asset<Clip> onSelectedAnimation;
  Asset<Clip> onDeselectedAnimation;
  Ref<ClipPlayer> m_animation;
  COMPONENT(FXButton, Component, FIELDS(onSelectedAnimation, onDeselectedAnimation) CALLS(OnClick))
};

/// Plays a clip and a sound when something is selected or deselected. Templates or code must call this.
class FXSelectable : public Component {
 public:
  void OnSelected() { PlayFor(onSelectedAnimation, "onSelected"); }
  void OnDeSelected() { PlayFor(onDeselectedAnimation, "onDeselected"); }

 protected:
  void OnCreate() override;

 private:
  void PlayFor(const Asset<Clip>& clip, const char* name);
  Asset<Clip> onSelectedAnimation;
  Asset<Clip> onDeselectedAnimation;
  Ref<ClipPlayer> m_animation;
  COMPONENT(FXSelectable, Component, FIELDS(onSelectedAnimation, onDeselectedAnimation) CALLS(OnSelected, OnDeSelected))
};

/// Plays clips when its window opens and closes. Without a window it plays them when its object is switched on and off.
class FXWindow : public Component {
 public:
  void OnWindowOpen();
  void OnWindowClose();

 protected:
  void OnCreate() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  Ref<UIWindowBase> window;
  Asset<Clip> onEnableAnimation;
  Asset<Clip> onDisableAnimation;
  Ref<ClipPlayer> m_animation;
  COMPONENT(FXWindow, Component, FIELDS(window, onEnableAnimation, onDisableAnimation) CALLS(OnWindowOpen, OnWindowClose))
};
