#pragma once
// What screens, their manager and what surrounds them ask of each other. Each contract's real form has a header of its own.
#include <exception>
#include <functional>
#include <string>

#include "engine/base/Signal.h"
#include "engine/base/Task.h"
#include "engine/objects/Object.h"

class Injector;
class IScreen;

/// Told at the end of every close; the screen manager and the popup managers are.
class IScreenListener {
 public:
  virtual ~IScreenListener() = default;
  virtual Task<> OnScreenClosed(Ref<IScreen> popup) = 0;
};

/// A screen, popup, window or tab. Open while its canvas is on.
class IScreen {
 public:
  virtual ~IScreen() = default;
  /// Its address, and the name of its object.
  virtual std::string Name() const = 0;
  virtual void SetName(std::string name) = 0;
  virtual Ref<IScreen> ParentScreen() const = 0;
  virtual void SetParentScreen(Ref<IScreen> parent) = 0;
  virtual Signal<Ref<IScreen>>& OnCurrentChildChangedEvent() = 0;
  virtual Signal<>& OnClosed() = 0;
  /// "/" for a screen without a parent, else "/Parent/Name/".
  virtual std::string GetPath() const = 0;
  /// Gives the deepest screen opened.
  virtual Task<Ref<IScreen>> OpenChildScreen(std::string path) = 0;
  virtual Task<Ref<IScreen>> OpenDefaultChildScreen() = 0;
  virtual Ref<IScreen> CurrentChild() const = 0;
  virtual Task<> Open() = 0;
  virtual Task<> Close() = 0;
  virtual Task<> CloseWithoutAnimation() = 0;
  /// The close under way; done when there is none.
  virtual Task<> Closing() const = 0;
  virtual bool HasHideAnimation() const = 0;
  virtual void EnableRendering() = 0;
  virtual void DisableRendering() = 0;
  virtual Task<> Destroy() = 0;
  virtual void SetScreenListener(Ref<IScreenListener> screenListener) = 0;
  /// From its ExternalReferences, ignoring case; none when nothing matches.
  virtual Object* GetGameObjectReference(std::string_view objectName) const = 0;
  template <class T> T* GetComponentReference(std::string_view objectName) const {
    Object* found = GetGameObjectReference(objectName);
    return found ? found->Get<T>() : nullptr;
  }
};

/// Gives the one living instance of each address.
class IScreenCache {
 public:
  virtual ~IScreenCache() = default;
  /// A new one is injected before it wakes, and has its rendering off.
  virtual Task<Ref<IScreen>> Get(std::string name, Ref<Object> parent, Ref<IScreen> parentScreen, Ref<Injector> injector) = 0;
  /// The caller destroys the instance.
  virtual Task<> Release(Ref<IScreen> screen) = 0;
};

class IScreenAnimation {
 public:
  virtual ~IScreenAnimation() = default;
  /// Done when it has played to its end.
  virtual Task<> PlayAnimation(std::string animationName) = 0;
  virtual bool HasAnimation(std::string_view animationName) const = 0;
};

/// Spares the drawing of what a full-screen popup covers.
class IScreenOptimizer {
 public:
  virtual ~IScreenOptimizer() = default;
  virtual void Optimize() = 0;
  /// Harmless when repeated.
  virtual void Release() = 0;
};

using ErrorCallback = std::function<void(std::exception_ptr)>;

class ILoadingCover {
 public:
  virtual ~ILoadingCover() = default;
  virtual void Initialize() = 0;
  /// The returned task never fails; the given one's failure goes to the callback.
  virtual Task<> ShowLoadingCoverWhile(Key instigator, Task<> task, ErrorCallback errorCallback) = 0;
};

/// The 3D stage that shows with a screen.
class IScene {
 public:
  virtual ~IScene() = default;
  virtual Task<> Show() = 0;
  virtual Task<> Hide() = 0;
  /// Out of the interface, into the world.
  virtual void SendHierarchyToRoot() = 0;
  virtual void Destroy() = 0;
  virtual void DisableRendering() = 0;
  virtual void EnableRendering() = 0;
  virtual void ResetCameraPos() = 0;
};

class IScreenManager {
 public:
  virtual ~IScreenManager() = default;
  virtual Ref<IScreen> RootScreen() const = 0;
  virtual void DisableRendering(bool includeRoot) = 0;
  virtual void EnableRendering(bool includeRoot) = 0;
  virtual Task<> GoToPreviousScreen() = 0;
  /// "/Top/Tab", or relative to the current screen's parent. Gives the deepest screen opened.
  virtual Task<Ref<IScreen>> GoToScreen(std::string screenAddress) = 0;
  virtual Task<> GoToParentScreen() = 0;
  virtual Ref<IScreen> CurrentScreen() const = 0;
  /// Over when the first screen has opened, or can't.
  virtual Task<> FirstScreen() const = 0;
};

class IPopupManager {
 public:
  virtual ~IPopupManager() = default;
  /// Gives the popup on top when it has ended; a failure is logged.
  virtual Task<Ref<IScreen>> OpenPopup(std::string popupAddress) = 0;
  /// For whoever has something of their own to say or to ask: while a popup of that name is open, this one waits. `fill` writes
  /// what it shows, right before it opens; `opened` is called once it has, or can't. Done when it has closed.
  virtual Task<> OpenPopupInTurn(std::string popupAddress, std::function<void()> fill, std::function<void()> opened = {}) = 0;
  virtual Task<> ClosePopup(Ref<IScreen> popup) = 0;
  virtual Task<> CloseAllPopups() = 0;
  /// All but the current one.
  virtual void EnableRendering() = 0;
  virtual void DisableRendering() = 0;
  virtual Ref<IScreen> CurrentPopup() const = 0;
  Signal<Ref<IScreen>> OnPopupOpened;
};

/// Keeps the player from starting a second thing while one runs.
class IUserInteractionBlocking {
 public:
  virtual ~IUserInteractionBlocking() = default;
  virtual void Initialize() = 0;
  /// The returned task never fails; the given one's failure goes to the callback.
  virtual Task<> BlockUserInteractionWhile(Key blocker, Task<> task, ErrorCallback errorCallback) = 0;
};
