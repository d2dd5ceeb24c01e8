#include "game/ui/profile/NewsPopup/UINewsPopup.h"

#include "engine/base/Format.h"

Task<> UINewsPopup::OnOpen() {
  Show().Forget();
  return DoneTask();
}

Task<> UINewsPopup::Show() {
  mLoadingIcon->SetActive(true);
  m_nothing->SetActive(false);
  uINewsScrollController->object->SetActive(false);
  Task<std::vector<TitleNewsItem>> asking = m_newsService->RetrieveNews();
  std::vector<TitleNewsItem> news = co_await asking;
  mLoadingIcon->SetActive(false);
  m_nothing->SetActive(news.empty());
  uINewsScrollController->object->SetActive(!news.empty());
  uINewsScrollController->SetCellData(std::move(news));
}

void UISingleNewPanel::UpdateContent(const CellItem& item) {
  m_item = item.As<TitleNewsItem>();
  object->name = m_item.NewsId;
  m_newTitleText->SetText(m_item.Title);
  DateTime::Parts date = m_item.Timestamp.parts();
  m_newDateText->SetText(FormatText("{0}/{1}/{2}", date.day, date.month, date.year));
  UpdateUnreadPanelState();
}

void UISingleNewPanel::UpdateUnreadPanelState() { m_unreadPanel->SetActive(!m_userData->SeenNews.Contains(m_item.NewsId)); }

void UISingleNewPanel::OnClick() {
  m_newsService->OnNewSeen(m_item.NewsId);
  m_model->item = m_item;
  m_popupManager->OpenPopup("SingleNewPopup").Forget();
  UpdateUnreadPanelState();
}

Task<> UISingleNewPopup::OnOpen() {
  const TitleNewsItem& item = m_UISingleNewPopupModel->item;
  m_title->SetText(item.Title);
  m_body->SetText(item.Body);
  m_date->SetText(item.Timestamp.DeviceText("yMMMMd"));
  return DoneTask();
}
