#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "game/ui/framework/layer/GenericDialogModel.h"
#include "game/ui/framework/layer/PermanentUIManager.h"
#include "game/ui/framework/screens/Screen.h"

/// Shows the one message box of the client, over any scene; several come one after the other. Texts are localized already.
class GenericDialogController : public Owner {
 public:
  /// A notice that the player closes.
  void ShowDialog(std::string title, std::string message, TextAlign textAlignment = TextAlign::Center);
  /// A question. `onDone` gets the answer and closes the dialog.
  void ShowDialog(std::string title, std::string message, std::function<void(bool ok, Ref<IScreen> dialog)> onDone,
                  TextAlign textAlignment = TextAlign::Center);

 private:
  Ref<IPermanentUIManager> m_permanentUI;
  Ref<GenericDialogModel> m_genericDialogModel;
  DESCRIBE(GenericDialogController, Nothing, INJECTED(m_permanentUI, m_genericDialogModel))
};

/// The dialog itself, "GenericDialog". Its template closes it with the accept button.
class UIGenericDialog : public Screen {
 protected:
  Task<> OnOpen() override;

 private:
  void Listen(const Ref<Object>& button, bool ok);

  Ref<GenericDialogModel> m_genericDialogModel;
  Ref<Label> m_title;
  Ref<Label> m_message;
  Ref<Object> m_acceptButton;
  Ref<Object> m_okButton;
  Ref<Object> m_cancelButton;
  COMPONENT(UIGenericDialog, Screen,
            INJECTED(m_genericDialogModel) FIELDS(m_title, m_message, m_acceptButton, m_okButton, m_cancelButton))
};
