#pragma once
#include "game/data/NewsService.h"
#include "game/ui/framework/screens/ScreenContracts.h"

/// Which news the player has opened.
struct UISingleNewPopupModel : Owner {
  TitleNewsItem item;
};

/// Asks for the news, and opens one of them.
class NewsPopupController : public Owner {
 public:
  /// None when they can't be had.
  Task<std::optional<std::vector<TitleNewsItem>>> RetrieveNews() { return m_newsService->RetrieveNews(); }
  void OnNewClicked(const TitleNewsItem& item) {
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
