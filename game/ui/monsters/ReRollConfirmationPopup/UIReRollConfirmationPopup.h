#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/base/AudioManager.h"
#include "game/contracts/IGameUIFacade.h"
#include "game/ui/framework/prices/UIPriceTag.h"
#include "game/ui/framework/screens/Screen.h"

/// Asks whether an option's colours shall be replaced by new ones.
class UIReRollConfirmationPopup : public Screen {
 public:
  void ReRoll();

 protected:
  Task<> OnOpen() override;

 private:
  const FamilySkinDef& Family() const;
  Ref<Image> head;
  Ref<Object> question;  // is visible if no colours have been generated yet
  Ref<Label> titleText, warning;
  Ref<UIPriceTag> price;
  Ref<UIReRollConfirmationPopupModel> m_model;
  Ref<IGameUIFacade> m_uiFacade;
  Ref<AudioManager> m_audio;
  COMPONENT(UIReRollConfirmationPopup, Screen,
            FIELDS(head, question, titleText, warning, price) INJECTED(m_model, m_uiFacade, m_audio) CALLS(ReRoll))
};
