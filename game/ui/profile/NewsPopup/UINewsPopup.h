#pragma once
#include "engine/ui/Label.h"
#include "game/ui/framework/lists/UIReusableList.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/profile/NewsPopup/NewsModel.h"

class UINewsScrollController : public UIReusableListGeneric<TitleNewsItem> {
  COMPONENT(UINewsScrollController, UIReusableListGeneric<TitleNewsItem>)
};

/// All news, the unread ones marked.
class UINewsPopup : public Screen {
 protected:
  Task<> OnOpen() override;

 private:
  Task<> Show();
  void Retry() { Show().Forget(); }
  Ref<UINewsScrollController> uINewsScrollController;
  Ref<Object> mLoadingIcon, m_nothing;
  Ref<INewsService> m_newsService;
  COMPONENT(UINewsPopup, Screen, FIELDS(uINewsScrollController, mLoadingIcon, m_nothing) INJECTED(m_newsService) CALLS(Retry))
};

/// One of them in the list.
class UISingleNewPanel : public BaseCell {
 public:
  void UpdateContent(const CellItem& item) override;
  void OnClick();

 private:
  void UpdateUnreadPanelState();
  TitleNewsItem m_item;
  Ref<Label> m_newTitleText, m_newDateText;
  Ref<Object> m_unreadPanel;
  Ref<INewsService> m_newsService;
  Ref<UISingleNewPopupModel> m_model;
  Ref<UserData> m_userData;
  Ref<IPopupManager> m_popupManager;
  COMPONENT(UISingleNewPanel, BaseCell,
            FIELDS(m_newTitleText, m_newDateText, m_unreadPanel) INJECTED(m_newsService, m_model, m_userData, m_popupManager)
                CALLS(OnClick))
};

/// Opened.
class UISingleNewPopup : public Screen {
 protected:
  Task<> OnOpen() override;

 private:
  Ref<Label> m_title, m_body, m_date;
  Ref<UISingleNewPopupModel> m_UISingleNewPopupModel;
  COMPONENT(UISingleNewPopup, Screen, FIELDS(m_title, m_body, m_date) INJECTED(m_UISingleNewPopupModel))
};
