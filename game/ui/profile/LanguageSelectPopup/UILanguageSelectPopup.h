#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/layer/GenericDialog.h"
#include "game/ui/framework/lists/UIReusableList.h"
#include "game/ui/framework/screens/Screen.h"

/// Lists all languages, each with its own name for itself. The game must start again to change the language, so there is a
/// question first.
class UILanguageSelectPopup : public Screen {
 protected:
  Task<> OnOpen() override;

 private:
  Ref<UIReusableList> ListView;
  COMPONENT(UILanguageSelectPopup, Screen, FIELDS(ListView))
};

class UILanguageButtonEntry : public BaseCell {
 public:
  void UpdateContent(const CellItem& item) override;
  void OnClick();

 private:
  LocalizedLanguageDef m_data;
  Ref<Label> LangName;
  Ref<Object> m_mark;  // marks the present language
  Ref<GenericDialogController> m_dialogController;
  COMPONENT(UILanguageButtonEntry, BaseCell, FIELDS(LangName, m_mark) INJECTED(m_dialogController) CALLS(OnClick))
};
