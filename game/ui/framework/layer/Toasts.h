#pragma once
#include <deque>
#include <memory>

#include "engine/animation/Tween.h"
#include "engine/ui/Canvas.h"
#include "game/base/Injector.h"
#include "game/base/SimplePool.h"

/// Short messages that disappear by themselves. They are children of an object that is found by its name. If this has been
/// destroyed with its scene, Init() prepares everything again.
class ToastPool : public Owner {
 public:
  explicit ToastPool(std::string parentName) : m_parentName(std::move(parentName)) {}
  /// If this is called again while it still prepares, the same task is returned.
  Task<> Init();
  /// Shows a text, which must be in the player's language, and may have tags. A text that is already visible isn't shown twice.
  /// If there are too many, the oldest disappears. Does nothing until Init() has ended.
  void Show(std::string_view text);

 private:
  bool IsReady() const { return m_pool && m_parent; }
  Task<> Prepare();

  std::string m_parentName;
  Ref<Object> m_parent;
  std::unique_ptr<SimplePool> m_pool;
  std::deque<Ref<Object>> m_shown;  // the oldest is the first
  Task<> m_preparing;
};

/// Shows toasts that stay when the scene changes. It prepares itself when it is first used.
class ToastController : public Owner {
 public:
  Task<> Init() { return m_toasts.Init(); }
  void ShowToast(std::string text) { InitAndShow(std::move(text)).Forget(); }

 private:
  Task<> InitAndShow(std::string text);
  ToastPool m_toasts{"PermanentUIRoot"};
};

/// Shows toasts that belong to the menu and end with it, as they don't matter in a battle.
struct UISystem {
  static Task<> Init();
  static void ShowToast(std::string_view text);
};

/// A single toast. It slides in, stays for a while, disappears, and can then be used again.
class Toast : public Component {
 public:
  using Required = Neighbours<CanvasGroup>;
  /// Makes room for a newer toast above this one.
  void MoveDown(float height);

 protected:
  void OnCreate() override { m_top = object->rect()->position(); }
  void OnEnable() override;

 private:
  Routine Run();
  float seconds = 2.4f;
  Vec2 m_top{0, 0};     // the place where toasts appear
  float m_lowered = 0;  // how far newer toasts have moved it down, in units of the canvas
  Tween m_sliding;
  COMPONENT(Toast, Component, FIELDS(seconds))
};
