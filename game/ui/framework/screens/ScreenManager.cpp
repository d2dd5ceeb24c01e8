#include "game/ui/framework/screens/ScreenManager.h"

#include "engine/input/Input.h"
#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"
#include "engine/ui/Canvases.h"
#include "game/ui/framework/layer/PopupManager.h"
#include "game/ui/framework/screens/HighlightWithCurrentScreen.h"
#include "game/ui/framework/screens/ScreenPath.h"

namespace {
/// Gives the last open screen in the chain of children.
Ref<IScreen> DeepestOpen(Ref<IScreen> screen) {
  while (Ref<IScreen> child = screen->CurrentChild()) screen = child;
  return screen;
}

/// Whether a tap on its middle would reach it, and not something above it.
bool IsInReach(const Object& object) {
  std::array<Vec3, 4> corners = object.rect()->Corners();
  std::vector<Object*> hits = Hits(Vec2(corners[0] + corners[2]) / 2.f);
  const Object* hit = hits.empty() ? nullptr : hits.front();
  while (hit && hit != &object) hit = hit->parent();
  return hit;
}
}  // namespace

void ScreenManager::OnUpdate(float) {
  if (Keys(KeyCode::Escape).pressed) GoBack();
  if (!m_popupManager->CurrentPopup()) TheCanvases().MayRest();
}

void ScreenManager::GoBack() {
  bool hasTabs = false;
  for (Button* button : world().All<Button>()) {
    bool leadsBack = button->object->tag() == "close" || button->object->tag() == "back";
    bool isTab = button->object->Get<HighlightWithCurrentScreen>();
    if (!(leadsBack || isTab) || !button->Reacts() || !IsInReach(*button->object)) continue;
    if (leadsBack) return void(Click(*button->object));
    hasTabs = true;
  }
  for (Screen* screen : world().All<Screen>()) {
    bool goesOnWithATap = dynamic_cast<HandlesClick*>(screen);  // such as the windows in which chests open
    if (goesOnWithATap && IsInReach(*screen->object)) return void(Click(*screen->object));
  }
  bool isOnItsWay = !m_currentScreen || m_currentScreen == m_rootScreen;
  if (!hasTabs || isOnItsWay || !IsInReach(*m_rootScreen->object)) return;
  if (m_currentScreen->GetPath() == m_navigationHistory.front()) return OnBackAtFirstScreen();
  GoToPreviousScreen().Forget();
}

Task<> ScreenManager::Initialize() {
  std::vector<Task<>> loads;
  for (auto& reference : m_screensToStartLoadingInBackground)
    loads.push_back(m_UIResourceManager->StartLoadingAsset<TemplateData>(reference));
  for (auto& address : m_screensToPreload_Address) loads.push_back(m_UIResourceManager->StartLoadingAsset<TemplateData>(address));
  co_await All(loads);
  m_rootScreen->SetScreenListener(this);
  m_currentScreen = m_rootScreen;  // must be set even if the first screen fails, so that the player can reach the others
  std::exception_ptr failure;
  try {
    m_currentScreen = co_await m_rootScreen->OpenDefaultChildScreen();
  } catch (const ::Ended&) {
    throw;
  } catch (...) {
    failure = std::current_exception();
  }
  if (failure) ReportFailure(failure, "opening the first screen of " + object->name);
  AddToHistory(m_currentScreen->GetPath());
}

void ScreenManager::AddToHistory(const std::string& path) {
  std::string absolute = ScreenPath::MakeAbsolutePathFrom(path, m_currentScreen.Get());
  if (m_navigationHistory.empty() || m_navigationHistory.back() != absolute) m_navigationHistory.push_back(absolute);
}

Task<Ref<IScreen>> ScreenManager::GoToScreen(std::string path) {
  co_await m_initializationTask;
  Ref<IScreen> start = m_currentScreen;
  AddToHistory(path);
  std::string absolute = ScreenPath::MakeAbsolutePathFrom(path, m_currentScreen.Get());
  Task<Ref<IScreen>> opening = OpenPath(absolute);
  Task<> opened = All(opening);
  auto log = [absolute](std::exception_ptr failure) { ReportFailure(failure, "going to " + absolute); };
  co_await m_userInteractionBlocking->BlockUserInteractionWhile(key(), opened, log);
  bool wentNowhere = !opening.Succeeded() && m_currentScreen == start && m_navigationHistory.back() == absolute;
  if (wentNowhere && m_navigationHistory.size() > 1) m_navigationHistory.pop_back();  // "back" shall skip this screen
  Ref<IScreen> screen = co_await opening;
  co_return screen;
}

Task<Ref<IScreen>> ScreenManager::OpenPath(std::string path) {
  co_await m_popupManager->CloseAllPopups();
  m_currentScreen = m_rootScreen;
  struct Current {
    ScreenManager& manager;
    ~Current() {
      if (manager.m_rootScreen) manager.m_currentScreen = DeepestOpen(manager.m_rootScreen);
    }
  } whereItEnds{*this};  // also after a failure, so that the visible screen can be used
  Ref<IScreen> opened = co_await m_rootScreen->OpenChildScreen(path);
  co_return opened;
}

Task<> ScreenManager::GoToPreviousScreen() {
  if (m_navigationHistory.size() < 2) co_return;
  m_navigationHistory.pop_back();
  co_await OpenPath(m_navigationHistory.back());
}

Task<> ScreenManager::GoToParentScreen() {
  Ref<IScreen> parent = m_currentScreen ? m_currentScreen->ParentScreen() : Ref<IScreen>();
  if (!parent) co_return;
  co_await GoToScreen(parent->GetPath());
}

std::vector<Ref<IScreen>> ScreenManager::ShownScreens(Ref<IScreen> deepest, bool includeRoot) const {
  std::vector<Ref<IScreen>> shown;
  for (Ref<IScreen> screen = deepest; screen; screen = screen->ParentScreen())
    if (includeRoot || screen->Name() != m_rootScreen->Name()) shown.push_back(screen);
  return shown;
}

void ScreenManager::DisableRendering(bool includeRoot) {
  for (const Ref<IScreen>& screen : ShownScreens(m_currentScreen, includeRoot)) screen->DisableRendering();
}

void ScreenManager::EnableRendering(bool includeRoot) {
  Ref<IScreen> deepest = DeepestOpen(m_rootScreen);  // the present screen may have closed meanwhile
  for (const Ref<IScreen>& screen : ShownScreens(deepest, includeRoot)) screen->EnableRendering();
}
