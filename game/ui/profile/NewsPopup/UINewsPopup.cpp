#include "game/ui/profile/NewsPopup/UINewsPopup.h"

#include "engine/base/Format.h"

Task<> UINewsPopup::OnOpen() {
  Show().Forget();
  return DoneTask();
}

/// Shows one of these objects, and hides all others.
void UINewsPopup::ShowState(const Object* shown) {
  for (Object* each : {mLoadingIcon.Get(), m_nothing.Get(), m_failed.Get(), uINewsScrollController->object})
    each->SetActive(each == shown);
}

Task<> UINewsPopup::Show() {
  ShowState(mLoadingIcon.Get());
  std::optional<std::vector<UINewsItem>> news = co_await m_newsPopupController->RetrieveNews();
  if (!news || news->empty()) co_return ShowState(news ? m_nothing.Get() : m_failed.Get());
  ShowState(uINewsScrollController->object);
  uINewsScrollController->SetCellData(std::move(*news));
}

void UISingleNewPanel::UpdateContent(const CellItem& item) {
  m_item = item.As<UINewsItem>();
  object->name = m_item.NewsId;
  m_newTitleText->SetText(m_item.Title);
  DateTime::Parts date = m_item.Timestamp.ToLocal().parts();
  m_newDateText->SetText(FormatText("{0}/{1}/{2}", date.day, date.month, date.year));
  UpdateUnreadPanelState();
}

void UISingleNewPanel::UpdateUnreadPanelState() { m_unreadPanel->SetActive(!m_userData->SeenNews.Contains(m_item.NewsId)); }

void UISingleNewPanel::OnClick() {
  m_newsPopupController->OnNewClicked(m_item);
  UpdateUnreadPanelState();
}

Task<> UISingleNewPopup::OnOpen() {
  const UINewsItem& item = m_UISingleNewPopupModel->item;
  m_title->SetText(item.Title);
  m_body->SetText(item.Body);
  m_date->SetText(item.Timestamp.DeviceText("yMMMMd"));
  return DoneTask();
}
