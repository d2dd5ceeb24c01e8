#include "game/ui/framework/screens/Screen.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/base/Threads.h"
#include "engine/objects/World.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/framework/registry/ScreenRegistry.h"
#include "game/ui/framework/screens/NullScreenParts.h"
#include "game/ui/framework/screens/ScreenPath.h"

namespace {
/// Finds a component of this type on the object. If there is none, the substitute is used.
template <class I> Ref<I> FindPart(Object& object, I& substitute, Owner& substituteOwner) {
  for (Component* component : object.Components())
    if (I* part = dynamic_cast<I*>(component)) return Ref<I>::FromRaw(part, component->key());
  return Ref<I>::FromRaw(&substitute, substituteOwner.key());
}

/// Tells that the screen has closed. It doesn't matter if the screen was destroyed at the same time.
Task<> TellWhenOver(Completion<> over, Task<> close) {
  std::exception_ptr failure;
  try {
    co_await close;
  } catch (const Ended&) {  // the screen was destroyed, so it has closed, too
  } catch (...) {
    failure = std::current_exception();
  }
  failure ? over.Fail(failure) : over.Set();
}
}  // namespace

void Screen::OnCreate() {
  m_canvas = object->Get<Canvas>();
  m_externalReferences = object->Get<ExternalReferences>();
  auto& noOptimizer = NullScreenOptimizer::Optimizer();
  m_screenOptimizer = FindPart<IScreenOptimizer>(*object, noOptimizer, noOptimizer);
  auto& noAnimation = NullScreenAnimation::Animation();
  m_screenAnimation = FindPart<IScreenAnimation>(*object, noAnimation, noAnimation);
  IScene* scene = object->Below<IScene>();
  m_associated3DScene = scene ? Ref<IScene>::FromRaw(scene, dynamic_cast<Owner&>(*scene).key()) : &NullScene::Scene();
  m_associated3DScene->SendHierarchyToRoot();
  if (m_hostsTopScreens)
    for (const std::string& address : TopScreens())
      if (!std::ranges::count(m_childrenAddresses, address)) m_childrenAddresses.push_back(address);
  OnAwake();
}

void Screen::OnDestroy() {
  LeaveOptimized();
  OnClose();
  m_onClosed();
  if (m_associated3DScene) m_associated3DScene->Destroy();
}

void Screen::OnOpenError(std::exception_ptr exception) { ReportFailure(exception, "opening " + Name()); }

std::string Screen::GetPath() const {
  return m_parentScreen ? m_parentScreen->GetPath() + Name() + ScreenPath::Separator : std::string(1, ScreenPath::Separator);
}

Object* Screen::GetGameObjectReference(std::string_view objectName) const {
  if (!m_externalReferences) return nullptr;
  for (const Ref<Object>& reference : m_externalReferences->references)
    if (reference && Iequals(reference->name, objectName)) return reference.Get();
  return nullptr;
}

void Screen::EnableRendering() {
  if (!m_canvas) m_canvas = object->Get<Canvas>();
  m_canvas->SetEnabled(true);
  if (m_associated3DScene) m_associated3DScene->EnableRendering();
}

void Screen::DisableRendering() {
  if (!m_canvas) m_canvas = object->Get<Canvas>();
  m_canvas->SetEnabled(false);
  if (m_associated3DScene) m_associated3DScene->DisableRendering();
}

void Screen::SetRaycasters(bool enabled) {
  for (Raycaster* raycaster : object->AllBelow<Raycaster>()) raycaster->SetEnabled(enabled);
}

Task<> Screen::Open() {
  if (!m_closing.Done()) co_await First(m_closing);
  if (m_canvas->enabled()) co_return;
  for (RegisteredScreen& known : RegisteredScreens()) known.wasOpened |= known.address == Name();
  OnOpenStarted();
  m_screenOptimizer->Optimize();
  SetRaycasters(true);
  EnableRendering();
  Task<> closed = Next(m_closeStarted);
  Task<> shown = ShowAll();
  int which = co_await First(shown, closed);
  if (which == 0) co_await shown;  // throws if showing the screen has failed
}

Task<> Screen::OpenSafely() {
  std::exception_ptr failure;
  try {
    co_await OnOpen();
  } catch (const ::Ended&) {  // something for which it waits was destroyed
  } catch (...) {
    failure = std::current_exception();
  }
  if (failure) OnOpenError(failure);
}

Task<> Screen::ShowAll() {
  Task<> opened = OpenSafely();
  if (Ended()) co_return;  // it had nothing to show
  Task<> animated = m_screenAnimation->PlayAnimation("Show");
  Task<> shown = m_associated3DScene->Show();
  co_await All(opened, animated, shown);
}

Task<> Screen::Close() {
  if (!m_closing.Done()) return m_closing;
  Completion<> closed;
  Task<> closing = m_closing = closed.task();
  TellWhenOver(closed, CloseWithAnimation()).Forget();
  return closing;
}

Task<> Screen::CloseWithAnimation() {
  m_closes++;
  SetRaycasters(false);
  m_closeStarted();
  co_await CloseCurrentChildScreen();
  LeaveOptimized();
  co_await PrepareForCloseAnimation();
  Task<> animated = m_screenAnimation->PlayAnimation("Hide");
  // Otherwise a second tap on the closing button would hit what is behind it.
  if (Ref<IUserInteractionBlocking> blocking = m_injector->TryGet<IUserInteractionBlocking>())
    blocking->BlockUserInteractionWhile(key(), animated, [](std::exception_ptr) {}).Forget();
  Task<> hidden = m_associated3DScene->Hide();
  co_await All(animated, hidden);
  co_await CloseNow();
}

Task<> Screen::CloseWithoutAnimation() {
  Completion<> closed;
  TellWhenOver(closed, CloseNow()).Forget();
  return closed.task();
}

Task<> Screen::CloseNow() {
  m_closes++;
  m_closeStarted();
  LeaveOptimized();
  DisableRendering();
  OnClose();
  m_onClosed();
  if (m_screenListener) co_await m_screenListener->OnScreenClosed(this);
  if (!m_unloadWhenDeactivated) co_return;
  co_await Destroy();
}

void Screen::LeaveOptimized() {
  if (m_screenOptimizer) m_screenOptimizer->Release();
}

Task<> Screen::Destroy() {
  LogInfo("Destroying {}", Name());
  co_await m_screenCache->Release(this);
  m_associated3DScene->Destroy();
  world().Destroy(object);
}

Task<bool> Screen::Ask(Task<> request) {
  auto tell = [screen = Ref<Screen>(this)](std::exception_ptr failure) {
    if (screen) screen->TellFailure(failure);
  };
  co_await m_loadingCover->ShowLoadingCoverWhile(key(), request, tell);
  co_return request.Succeeded();
}

void Screen::TellFailure(std::exception_ptr failure) {
  ReportFailure(failure, Name() + " asking a service");
  if (Ref<ToastController> toasts = m_injector->TryGet<ToastController>()) toasts->ShowToast(GetLocalizedValue("service_failed"));
}

Task<> Screen::CloseCurrentChildScreen() {
  Ref<IScreen> child = m_currentChildScreen;
  if (!child) co_return;
  co_await child->Close();
  if (m_currentChildScreen == child) m_currentChildScreen = {};
}

Task<Ref<IScreen>> Screen::OpenDefaultChildScreen() {
  if (!m_childrenAddresses.empty()) {
    Ref<IScreen> opened = co_await OpenChildScreen(m_childrenAddresses[0]);
    co_return opened;
  }
  Ref<IScreen> target = m_currentChildScreen ? m_currentChildScreen : Ref<IScreen>(this);
  co_await target->Open();
  co_return target;
}

Task<Ref<IScreen>> Screen::OpenChildScreen(std::string path) {
  std::string node = ScreenPath::GetNextNode(path);
  if (node.empty()) co_return co_await OpenDefaultChildScreen();
  Ref<IScreen> child = co_await BringChild(node);
  auto wasReplaced = [&] { return !child || !(m_currentChildScreen == child) || !child->Closing().Done(); };
  if (wasReplaced()) throw ::Ended{};  // what opened in it now would stay open, as it has closed its children already
  child->SetScreenListener(m_screenListener);
  Task<> opened = child->Open();
  Task<Ref<IScreen>> deepest = child->OpenChildScreen(path);  // both appear together
  co_await All(opened, deepest);
  if (wasReplaced()) throw ::Ended{};
  co_return deepest.Get();
}

/// Closes the present child. If it has an animation for that, it closes while the next child still loads.
Task<> Screen::MakeRoom(Task<> loaded) {
  Ref<IScreen> before = m_currentChildScreen;
  int closes = m_closes;
  if (!before || !before->HasHideAnimation()) co_await loaded;
  Task<> closed = CloseCurrentChildScreen();
  Task<> both = All(closed, loaded);
  co_await First(both);
  if (!loaded.Succeeded() && before && !m_currentChildScreen && closes == m_closes) {  // the old one returns
    m_currentChildScreen = before;
    co_await before->Open();
  }
  co_await both;  // throws if one of the two has failed
}

void Screen::Expect(std::string child) {
  if (child != std::exchange(m_expectedChild, child)) OnChildExpected(child);
}

Task<Ref<IScreen>> Screen::BringChild(std::string address) {
  if (!std::ranges::count(m_childrenAddresses, address))
    throw std::runtime_error("Child not found: " + address + " under Screen: " + Name());
  if (m_currentChildScreen && m_currentChildScreen->Name() == address && m_currentChildScreen->Closing().Done())
    co_return m_currentChildScreen;

  int closes = m_closes;
  Expect(address);
  struct Expected {
    Ref<Screen> screen;
    const std::string& child;
    ~Expected() {  // the child is open now, or has failed
      if (screen && screen->m_expectedChild == child)
        screen->Expect(screen->m_currentChildScreen ? screen->m_currentChildScreen->Name() : "");
    }
  } expected{this, address};
  Task<Ref<IScreen>> load = m_screenCache->Get(address, m_viewPort, this, m_injector);
  Task<> loaded = All(load);
  m_loadingCover->ShowLoadingCoverWhile(key(), loaded, [](std::exception_ptr) {}).Forget();
  co_await MakeRoom(loaded);
  Ref<IScreen> child = load.Get();
  while (m_currentChildScreen && !(m_currentChildScreen == child)) {  // another child has opened meanwhile
    co_await CloseCurrentChildScreen();
  }
  if (closes != m_closes || !child) throw ::Ended{};  // this screen was closed meanwhile
  if (m_currentChildScreen == child) co_return child;

  m_currentChildScreen = child;
  m_onCurrentChildChanged(child);
  co_return child;
}
