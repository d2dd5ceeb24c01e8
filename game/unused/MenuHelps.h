#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/ui/framework/layer/GenericDialog.h"

/// Lets a button show a notice with these texts.
class ShowPopup : public Component {
 public:
  void Show();

 private:
  std::string localizedStringTitleKey, localizedStringMessageKey;
  TextAlign textAlignment = TextAlign::Center;
  Ref<GenericDialogController> m_dialogController;
  COMPONENT(ShowPopup, Component,
            FIELDS(localizedStringTitleKey, localizedStringMessageKey, textAlignment) INJECTED(m_dialogController) CALLS(Show))
};

/// Lets a button open the game's page in the phone's store.
class UIUpdateButton : public Component {
 public:
  void OnClick();
  COMPONENT(UIUpdateButton, Component, CALLS(OnClick))
};

/// Shows a skill's icon.
class UISkillPreviewIcon : public Component {
 public:
  Task<> Initialize(int skillID);
  int SkillID() const { return m_skillID; }

 private:
  int m_skillID = 0;
  Ref<Image> m_skillSprite;
  COMPONENT(UISkillPreviewIcon, Component, FIELDS(m_skillSprite))
};

/// Sets the text of the label on the same object to that of a key, once.
class LocalizedText : public Component {
 public:
  std::string key;
  void OnStart() override;
  COMPONENT(LocalizedText, Component, FIELDS(key))
};
