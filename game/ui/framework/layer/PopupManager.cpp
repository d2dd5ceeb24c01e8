#include "game/ui/framework/layer/PopupManager.h"

#include "engine/base/Failure.h"

Task<Ref<IScreen>> PopupManager::OpenPopup(std::string popupAddress) {
  Ref<IScreen> top = m_popUps.Peek();
  if (top && top->Name() == popupAddress && top->Closing().Done()) co_return m_currentPopup;
  auto log = [popupAddress](std::exception_ptr failure) { ReportFailure(failure, "opening " + popupAddress); };
  Task<> shown = Show(popupAddress);
  co_await m_userInteractionBlocking->BlockUserInteractionWhile(key(), shown, log);
  OnPopupOpened(m_currentPopup);
  co_return Find(popupAddress);  // another one may have opened above it
}

Ref<IScreen> PopupManager::Find(const std::string& popupAddress) const {
  for (const Ref<IScreen>& popup : m_popUps)
    if (popup && popup->Name() == popupAddress) return popup;
  return {};
}

void PopupManager::ComeToTheTop(Ref<IScreen> popup) {
  m_popUps.Remove(popup);  // it may already be open below others
  m_popUps.Push(popup);
  m_currentPopup = popup;
  if (Object* object = m_screensRoot->Child(popup->Name())) object->SetIndex(int(m_screensRoot->childCount()));
}

Task<> PopupManager::OpenPopupInTurn(std::string popupAddress, std::function<void()> fill, std::function<void()> opened) {
  if (Ref<IScreen> present = Find(popupAddress)) {  // otherwise other popups might cover it, and nobody could close it
    ComeToTheTop(present);
    present->EnableRendering();
  }
  auto turn = co_await m_turns[popupAddress].Wait();
  auto isClosed = [this, popupAddress] { return !Find(popupAddress); };
  co_await Until(isClosed);  // waits for a popup that was opened by OpenPopup()
  fill();
  co_await OpenPopup(popupAddress);
  if (opened) opened();
  co_await Until(isClosed);
}

Task<> PopupManager::Show(std::string popupAddress) {
  int sweeps = m_sweeps;
  Ref<IScreen> popup = co_await m_screenCache->Get(popupAddress, m_screensRoot, {}, m_injector);
  if (sweeps != m_sweeps || !popup) co_return;  // all were closed while it was loading, or it has closed itself
  ComeToTheTop(popup);
  popup->SetScreenListener(this);
  Task<> opened = popup->Open();                      // comes first, as children only appear inside an open parent
  if (!popup || !popup->Closing().Done()) co_return;  // it has closed itself, as it has nothing to show
  Task<Ref<IScreen>> deepest = popup->OpenDefaultChildScreen();
  co_await All(opened, deepest);
}

Task<> PopupManager::ClosePopup(Ref<IScreen> popup) {
  co_await popup->Close();
  OnScreenClosed(popup).Forget();
}

Ref<IScreen> PopupManager::Pop() {
  Ref<IScreen> popped = m_popUps.Pop();
  m_currentPopup = m_popUps.Peek();
  return popped;
}

Task<> PopupManager::OnScreenClosed(Ref<IScreen> screen) {
  if (screen == m_currentPopup && m_popUps.Contains(screen))
    Pop();
  else
    m_popUps.Remove(screen);
  return DoneTask();
}

Task<> PopupManager::CloseAllPopups() {
  m_sweeps++;
  if (m_popUps.Count() == 0) co_return;
  Ref<IScreen> top = m_popUps.Pop();
  Task<> topClosed = top ? top->Close() : DoneTask();
  while (m_popUps.Count() > 0) {
    Ref<IScreen> popup = m_popUps.Pop();
    if (!popup || popup == top) continue;
    co_await popup->CloseWithoutAnimation();
  }
  co_await topClosed;
  m_currentPopup = m_popUps.Peek();  // another popup may have opened meanwhile
}

void PopupManager::EnableRendering() {
  for (const Ref<IScreen>& popup : m_popUps)
    if (popup && !(popup == m_currentPopup)) popup->EnableRendering();
}

void PopupManager::DisableRendering() {
  for (const Ref<IScreen>& popup : m_popUps)
    if (popup && !(popup == m_currentPopup)) popup->DisableRendering();
}
