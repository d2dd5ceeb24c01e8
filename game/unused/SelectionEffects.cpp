#include "game/unused/SelectionEffects.h"

#include "game/base/AudioManager.h"

namespace {
/// Gives the object's player, or adds a new one with these clips.
Ref<ClipPlayer> PlayerWith(Object& object, const Asset<Clip>& selected, const Asset<Clip>& deselected) {
  if (ClipPlayer* own = object.Get<ClipPlayer>()) return own;
  ClipPlayer& player = object.Add<ClipPlayer>();
  if (selected) player.Add(selected, "onSelected");
  if (deselected) player.Add(deselected, "onDeselected");
  return &player;
}
}  // namespace

void FXButton::OnCreate() {
  object->Get<Button>()->click.Connect(this, &FXButton::OnClick);
  m_animation = PlayerWith(*object, onSelectedAnimation, onDeselectedAnimation);
}

void FXButton::OnClick() {
  if (onSelectedAnimation) m_animation->Play("onSelected");
  AudioManager::Instance().Play("SlideMenu", object);
}

void FXSelectable::OnCreate() { m_animation = PlayerWith(*object, onSelectedAnimation, onDeselectedAnimation); }

void FXSelectable::PlayFor(const Asset<Clip>& clip, const char* name) {
  if (clip) m_animation->Play(name);
  AudioManager::Instance().PlayOneShot("SelectUnselect");
}

void FXWindow::OnCreate() {
  m_animation = &object->GetOrAdd<ClipPlayer>();
  if (onEnableAnimation) m_animation->Add(onEnableAnimation, "onEnable");
  if (onDisableAnimation) m_animation->Add(onDisableAnimation, "onDisable");
  if (!window) return;
  window->OnOpen.Connect(this, &FXWindow::OnWindowOpen);
  window->OnClose.Connect(this, &FXWindow::OnWindowClose);
}

void FXWindow::OnEnable() {
  if (!window) OnWindowOpen();
}
void FXWindow::OnDisable() {
  if (!window) OnWindowClose();
}
void FXWindow::OnWindowOpen() {
  if (onEnableAnimation) m_animation->Play("onEnable");
}
void FXWindow::OnWindowClose() {
  if (onDisableAnimation) m_animation->Play("onDisable");
}
