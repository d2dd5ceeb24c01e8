#pragma once
// Small things that menu screens are built from.
#include "engine/input/PointerEvent.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/ui/framework/layer/GenericDialog.h"

/// For buttons: a notice with these texts.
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

/// On a shade: a tap beside the window closes it.
class UIPopupClose : public Component, public HandlesClick {
 public:
  void OnPointerClick(const PointerEvent& event) override;
  COMPONENT(UIPopupClose, Component)
};

/// On a label: taps follow the links in its text.
class LinkOpener : public Component, public HandlesClick {
 public:
  using Required = Neighbours<Label>;
  void OnPointerClick(const PointerEvent& event) override;
  COMPONENT(LinkOpener, Component)
};

/// For buttons: the game's page in the phone's store.
class UIUpdateButton : public Component {
 public:
  void OnClick();
  COMPONENT(UIUpdateButton, Component, CALLS(OnClick))
};

/// The game's version, and who plays as soon as that is known: what a player reads out to the support.
class UIVersionText : public Component {
 public:
  using Required = Neighbours<Label>;

 protected:
  void OnStart() override;
  void OnUpdate(float) override;

 private:
  std::string m_playerId;
  COMPONENT(UIVersionText, Component)
};

/// How long frames take, for whoever asked the console.
class UIPerformanceStats : public Component {
 protected:
  void OnUpdate(float) override;

 private:
  Ref<Label> text;
  int m_frames = 0;
  double m_since = 0;
  COMPONENT(UIPerformanceStats, Component, FIELDS(text))
};

class UISkillPreviewIcon : public Component {
 public:
  Task<> Initialize(int skillID);
  int SkillID() const { return m_skillID; }

 private:
  int m_skillID = 0;
  Ref<Image> m_skillSprite;
  COMPONENT(UISkillPreviewIcon, Component, FIELDS(m_skillSprite))
};
