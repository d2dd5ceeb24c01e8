#pragma once
#include "engine/ui/Label.h"
#include "game/ui/framework/lists/UIReusableList.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/profile/NewsPopup/NewsPopupController.h"

class UINewsScrollController : public UIReusableListGeneric<UINewsItem> {
  COMPONENT(UINewsScrollController, UIReusableListGeneric<UINewsItem>)
};

/// Lists all news. Those that the player hasn't read are marked.
class UINewsPopup : public Screen {
 protected:
  Task<> OnOpen() override;

 private:
  Task<> Show();
  void ShowState(const Object* shown);
  void Retry() { Show().Forget(); }
  Ref<UINewsScrollController> uINewsScrollController;
  Ref<Object> mLoadingIcon, m_nothing, m_failed;
  Ref<NewsPopupController> m_newsPopupController;
  COMPONENT(UINewsPopup, Screen,
            FIELDS(uINewsScrollController, mLoadingIcon, m_nothing, m_failed) INJECTED(m_newsPopupController) CALLS(Retry))
};

/// A news item in the list.
class UISingleNewPanel : public BaseCell {
 public:
  void UpdateContent(const CellItem& item) override;
  void OnClick();

 private:
  void UpdateUnreadPanelState();
  UINewsItem m_item;
  Ref<Label> m_newTitleText, m_newDateText;
  Ref<Object> m_unreadPanel;
  Ref<NewsPopupController> m_newsPopupController;
  Ref<UserData> m_userData;
  COMPONENT(UISingleNewPanel, BaseCell,
            FIELDS(m_newTitleText, m_newDateText, m_unreadPanel) INJECTED(m_newsPopupController, m_userData) CALLS(OnClick))
};

/// Shows a whole news item.
class UISingleNewPopup : public Screen {
 protected:
  Task<> OnOpen() override;

 private:
  Ref<Label> m_title, m_body, m_date;
  Ref<UISingleNewPopupModel> m_UISingleNewPopupModel;
  COMPONENT(UISingleNewPopup, Screen, FIELDS(m_title, m_body, m_date) INJECTED(m_UISingleNewPopupModel))
};
