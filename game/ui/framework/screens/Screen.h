#pragma once
#include <optional>
#include <stdexcept>

#include "engine/ui/Canvas.h"
#include "game/ui/framework/screens/ExternalReferences.h"
#include "game/ui/framework/screens/ScreenNavigation.h"

/// Base of every screen, popup, window and tab. It may have child screens in its viewport, of which only one is open at a time.
/// Derived classes override the protected functions, as docs/screens.md shows.
class Screen : public Component, public IScreen {
 public:
  static constexpr bool single = true;
  using Required = Neighbours<Canvas, ExternalReferences, ScreenNavigation>;

  std::string Name() const final { return object->name; }
  Ref<IScreen> ParentScreen() const final { return m_parentScreen; }
  void SetParentScreen(Ref<IScreen> parent) final { m_parentScreen = parent; }
  Signal<Ref<IScreen>>& OnCurrentChildChangedEvent() final { return m_onCurrentChildChanged; }
  Signal<>& OnClosed() final { return m_onClosed; }
  std::string GetPath() const final;
  Task<Ref<IScreen>> OpenChildScreen(std::string path) final;
  Task<Ref<IScreen>> OpenDefaultChildScreen() final;
  Ref<IScreen> CurrentChild() const final { return m_currentChildScreen; }
  /// If the screen is just closing, this waits for that first. Ends early if the screen is closed before it is ready.
  Task<> Open() final;
  /// If the screen is already closing, the same task is returned.
  Task<> Close() final;
  /// For screens that are covered or replaced, so that nobody would see the animation. Child screens stay open.
  Task<> CloseWithoutAnimation() final;
  Task<> Closing() const final { return m_closing; }
  bool HasHideAnimation() const final { return m_screenAnimation && m_screenAnimation->HasAnimation("Hide"); }
  void EnableRendering() final;
  void DisableRendering() final;
  Task<> Destroy() final;
  void SetScreenListener(Ref<IScreenListener> screenListener) final { m_screenListener = screenListener; }
  Object* GetGameObjectReference(std::string_view objectName) const final;

  bool DestroyWhenClosed() const { return m_unloadWhenDeactivated; }
  /// For buttons.
  void TriggerClose() { Close().Forget(); }
  Signal<> OnOpenStarted;
  /// Sends the name of the child that is going to open, so that its button can react at once. If it can't open, the present
  /// child's name follows.
  Signal<std::string> OnChildExpected;

 protected:
  /// Is called once, when services and the parent screen are there.
  virtual void OnAwake() {}
  /// Fills the screen while it already appears. If this fails, OnOpenError() is called, and the screen stays open.
  virtual Task<> OnOpen() { return DoneTask(); }
  virtual void OnOpenError(std::exception_ptr exception);
  virtual Task<> PrepareForCloseAnimation() { return DoneTask(); }
  /// Is called at each close, and also when the object is destroyed.
  virtual void OnClose() {}
  Task<> CloseCurrentChildScreen();

  /// Waits for a service, and covers the screen meanwhile. If the request fails, the log and the player are told, and the result
  /// is empty.
  ///   Task<std::vector<TitleNewsItem>> request = m_newsService->RetrieveNews();
  ///   std::optional<std::vector<TitleNewsItem>> news = co_await Ask(request);
  /// It also accepts the backend's answers (OnlineAnswer).
  template <class T> auto Ask(Task<T> request);
  /// Does the same for requests without a result. False if the request has failed.
  Task<bool> Ask(Task<> request);

 private:
  template <class T, class Result> Task<std::optional<Result>> AskFor(Task<T> request);
  void TellFailure(std::exception_ptr failure);
  void OnCreate() final;
  void OnDestroy() final;
  void SetRaycasters(bool enabled);
  Task<> OpenSafely();
  Task<> ShowAll();
  Task<> CloseWithAnimation();
  Task<> CloseNow();
  void LeaveOptimized();
  Task<> MakeRoom(Task<> loaded);
  void Expect(std::string child);
  /// Loads a child screen, and replaces the present child with it.
  Task<Ref<IScreen>> BringChild(std::string address);

  bool m_unloadWhenDeactivated = false;
  std::vector<std::string> m_childrenAddresses;  // the first is opened by default
  bool m_hostsTopScreens = false;                // whether all screens of RegisterTopScreen() are children, too
  Ref<Object> m_viewPort;
  Ref<IScreen> m_parentScreen;
  Ref<Canvas> m_canvas;
  Ref<ExternalReferences> m_externalReferences;
  Ref<IScene> m_associated3DScene;
  Ref<IScreenAnimation> m_screenAnimation;
  Ref<IScreenOptimizer> m_screenOptimizer;
  Ref<ILoadingCover> m_loadingCover;
  Ref<IScreenCache> m_screenCache;
  Ref<Injector> m_injector;
  Ref<IScreenListener> m_screenListener;
  Ref<IScreen> m_currentChildScreen;
  Signal<Ref<IScreen>> m_onCurrentChildChanged;
  Signal<> m_onClosed;
  Signal<> m_closeStarted;
  Task<> m_closing;
  std::string m_expectedChild;
  int m_closes = 0;  // how often it was closed; a child that finishes loading after a close doesn't open any more
  COMPONENT(Screen, Component,
            FIELDS(m_unloadWhenDeactivated, m_childrenAddresses, m_hostsTopScreens, m_viewPort, OnOpenStarted)
                INJECTED(m_loadingCover, m_screenCache, m_injector) CALLS(TriggerClose))
};

template <class T> auto Screen::Ask(Task<T> request) {
  if constexpr (requires(T answer) { answer.result, answer.message; })
    return AskFor<T, decltype(T::result)>(std::move(request));
  else
    return AskFor<T, T>(std::move(request));
}

template <class T, class Result> Task<std::optional<Result>> Screen::AskFor(Task<T> request) {
  Task<> over = All(request);
  bool succeeded = co_await Ask(over);
  std::optional<Result> result;
  if (!succeeded) co_return result;
  T answer = request.Get();
  if constexpr (std::is_same_v<T, Result>)
    result = std::move(answer);
  else if (answer)
    result = std::move(answer.result);
  else
    TellFailure(std::make_exception_ptr(std::runtime_error(answer.message)));
  co_return result;
}
