#pragma once
#include <deque>
#include <memory>

#include "engine/animation/Tween.h"
#include "engine/ui/Canvas.h"
#include "game/base/Injector.h"
#include "game/base/SimplePool.h"

/// Short texts that go away by themselves, below an object that is found by name. Made ready again when that object has
/// gone with its scene.
class ToastPool : public Owner {
 public:
  explicit ToastPool(std::string parentName) : m_parentName(std::move(parentName)) {}
  /// Those who ask meanwhile wait for the same.
  Task<> Init();
  /// Localized, with tags. A text that is up stays once, and the oldest one makes room. Shows nothing before it is ready.
  void Show(std::string_view text);

 private:
  bool IsReady() const { return m_pool && m_parent; }
  Task<> Prepare();

  std::string m_parentName;
  Ref<Object> m_parent;
  std::unique_ptr<SimplePool> m_pool;
  std::deque<Ref<Object>> m_shown;  // the oldest first
  Task<> m_preparing;
};

/// Toasts of the permanent layer, which stay when screens change. Ready with its first use.
class ToastController : public Owner {
 public:
  Task<> Init() { return m_toasts.Init(); }
  void ShowToast(std::string text) { InitAndShow(std::move(text)).Forget(); }

 private:
  Task<> InitAndShow(std::string text);
  ToastPool m_toasts{"PermanentUIRoot"};
};

/// Toasts of the menu, below its object "Toasts": what they tell of is of no interest in a battle, so they end with it.
struct UISystem {
  static Task<> Init();
  static void ShowToast(std::string_view text);
};

/// The toast itself: comes, stays for a while, goes, and frees its object for the next one.
class Toast : public Component {
 public:
  using Required = Neighbours<CanvasGroup>;
  /// Below one that has come since.
  void MoveDown(float height);

 protected:
  void OnCreate() override { m_top = object->rect()->position(); }
  void OnEnable() override;

 private:
  Routine Run();
  float seconds = 2.4f;
  Vec2 m_top{0, 0};     // where toasts come
  float m_lowered = 0;  // canvas units
  Tween m_sliding;
  COMPONENT(Toast, Component, FIELDS(seconds))
};
