#pragma once
#include "game/data/NewsService.h"
#include "game/ui/framework/screens/ScreenContracts.h"

struct UINewsItem {
  std::string Body, NewsId;
  DateTime Timestamp;
  std::string Title;
};

/// The news item that the popup shows.
struct UISingleNewPopupModel : Owner {
  UINewsItem item;
};

/// Loads the news, and opens a single item.
class NewsPopupController : public Owner {
 public:
  /// Empty if the news can't be loaded.
  Task<std::optional<std::vector<UINewsItem>>> RetrieveNews() {
    std::optional<std::vector<TitleNewsItem>> news = co_await m_newsService->RetrieveNews();
    if (!news) co_return std::nullopt;
    std::vector<UINewsItem> items;
    for (const TitleNewsItem& each : *news) items.push_back({each.Body, each.NewsId, each.Timestamp, each.Title});
    co_return items;
  }
  void OnNewClicked(const UINewsItem& item) {
    m_newsService->OnNewSeen(item.NewsId);
    m_UISingleNewPopupModel->item = item;
    m_popupManager->OpenPopup("SingleNewPopup").Forget();
  }

 private:
  Ref<INewsService> m_newsService;
  Ref<IPopupManager> m_popupManager;
  Ref<UISingleNewPopupModel> m_UISingleNewPopupModel;
  DESCRIBE(NewsPopupController, Nothing, INJECTED(m_newsService, m_popupManager, m_UISingleNewPopupModel))
};
