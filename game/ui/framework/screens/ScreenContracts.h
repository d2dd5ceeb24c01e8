#pragma once
// Interfaces between screens, their manager and their helpers. Each implementation has a header of its own.
#include <exception>
#include <functional>
#include <string>

#include "engine/base/Signal.h"
#include "engine/base/Task.h"
#include "engine/objects/Object.h"

class Injector;
class IScreen;

/// Is told whenever a screen has closed. The screen manager and the popup managers are listeners.
class IScreenListener {
 public:
  virtual ~IScreenListener() = default;
  virtual Task<> OnScreenClosed(Ref<IScreen> popup) = 0;
};

/// A screen, popup, window or tab. It is open while its canvas is switched on.
class IScreen {
 public:
  virtual ~IScreen() = default;
  /// The screen's address, which is also the name of its object.
  virtual std::string Name() const = 0;
  virtual Ref<IScreen> ParentScreen() const = 0;
  virtual void SetParentScreen(Ref<IScreen> parent) = 0;
  virtual Signal<Ref<IScreen>>& OnCurrentChildChangedEvent() = 0;
  virtual Signal<>& OnClosed() = 0;
  /// Gives "/Parent/Name/", or "/" if the screen has no parent.
  virtual std::string GetPath() const = 0;
  /// Gives the last screen of the path, when all of them are open.
  virtual Task<Ref<IScreen>> OpenChildScreen(std::string path) = 0;
  virtual Task<Ref<IScreen>> OpenDefaultChildScreen() = 0;
  virtual Ref<IScreen> CurrentChild() const = 0;
  virtual Task<> Open() = 0;
  virtual Task<> Close() = 0;
  virtual Task<> CloseWithoutAnimation() = 0;
  /// Waits until the screen has closed. Is done if it isn't closing.
  virtual Task<> Closing() const = 0;
  virtual bool HasHideAnimation() const = 0;
  virtual void EnableRendering() = 0;
  virtual void DisableRendering() = 0;
  virtual Task<> Destroy() = 0;
  virtual void SetScreenListener(Ref<IScreenListener> screenListener) = 0;
  /// Searches the screen's ExternalReferences. Upper and lower case don't matter. Null if there is no such object.
  virtual Object* GetGameObjectReference(std::string_view objectName) const = 0;
  template <class T> T* GetComponentReference(std::string_view objectName) const {
    Object* found = GetGameObjectReference(objectName);
    return found ? found->Get<T>() : nullptr;
  }
};

/// Creates screens, and keeps one for each address.
class IScreenCache {
 public:
  virtual ~IScreenCache() = default;
  /// A new screen gets its injected members before OnCreate(), and isn't drawn yet.
  virtual Task<Ref<IScreen>> Get(std::string name, Ref<Object> parent, Ref<IScreen> parentScreen, Ref<Injector> injector) = 0;
  /// The cache forgets the screen, and the caller must destroy it.
  virtual Task<> Release(Ref<IScreen> screen) = 0;
};

class IScreenAnimation {
 public:
  virtual ~IScreenAnimation() = default;
  /// Ends when the animation has.
  virtual Task<> PlayAnimation(std::string animationName) = 0;
  virtual bool HasAnimation(std::string_view animationName) const = 0;
};

/// Saves time by not drawing what a full-screen popup covers.
class IScreenOptimizer {
 public:
  virtual ~IScreenOptimizer() = default;
  virtual void Optimize() = 0;
  /// May be called again without any effect.
  virtual void Release() = 0;
};

using ErrorCallback = std::function<void(std::exception_ptr)>;

class ILoadingCover {
 public:
  virtual ~ILoadingCover() = default;
  virtual void Initialize() = 0;
  /// The returned task never throws. If `task` fails, the callback gets the exception.
  virtual Task<> ShowLoadingCoverWhile(Key instigator, Task<> task, ErrorCallback errorCallback) = 0;
};

/// A 3D scene that is visible together with a screen.
class IScene {
 public:
  virtual ~IScene() = default;
  virtual Task<> Show() = 0;
  virtual Task<> Hide() = 0;
  /// Moves it out of the interface to the top of the world.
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
  /// The path is absolute, as in "/Top/Tab", or begins at the present screen's parent. Gives the last screen of the path.
  virtual Task<Ref<IScreen>> GoToScreen(std::string screenAddress) = 0;
  virtual Task<> GoToParentScreen() = 0;
  virtual Ref<IScreen> CurrentScreen() const = 0;
  /// Ends when the first screen has opened, or can't be opened.
  virtual Task<> FirstScreen() const = 0;
};

class IPopupManager {
 public:
  virtual ~IPopupManager() = default;
  /// Ends when the popup is open, and gives the topmost popup. Failures only go to the log.
  virtual Task<Ref<IScreen>> OpenPopup(std::string popupAddress) = 0;
  /// Waits until no popup with this address is open, and then opens it. This is for messages and questions, which must not
  /// replace each other. `fill` writes the popup's model right before it opens. `opened` is called when it is open, or can't be.
  /// The task ends when the popup has closed.
  virtual Task<> OpenPopupInTurn(std::string popupAddress, std::function<void()> fill, std::function<void()> opened = {}) = 0;
  virtual Task<> ClosePopup(Ref<IScreen> popup) = 0;
  virtual Task<> CloseAllPopups() = 0;
  /// These affect all popups but the present one.
  virtual void EnableRendering() = 0;
  virtual void DisableRendering() = 0;
  virtual Ref<IScreen> CurrentPopup() const = 0;
  Signal<Ref<IScreen>> OnPopupOpened;
};

/// Prevents players from starting a second thing while one isn't ready.
class IUserInteractionBlocking {
 public:
  virtual ~IUserInteractionBlocking() = default;
  virtual void Initialize() = 0;
  /// The returned task never throws. If `task` fails, the callback gets the exception.
  virtual Task<> BlockUserInteractionWhile(Key blocker, Task<> task, ErrorCallback errorCallback) = 0;
};
