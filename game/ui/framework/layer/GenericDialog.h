#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "game/ui/framework/layer/GenericDialogModel.h"
#include "game/ui/framework/layer/PermanentUIManager.h"
#include "game/ui/framework/screens/Screen.h"

/// Shows the client's only message box, in any scene. If there are several messages, they appear one after another. The texts
/// must already be in the player's language.
class GenericDialogController : public Owner {
 public:
  /// Shows a message with one button that closes it.
  void ShowDialog(std::string title, std::string message, TextAlign textAlignment = TextAlign::Center);
  /// Asks a question. `onDone` gets the answer, and must close the dialog.
  void ShowDialog(std::string title, std::string message, std::function<void(bool ok, Ref<IScreen> dialog)> onDone,
                  TextAlign textAlignment = TextAlign::Center);

 private:
  Ref<IPermanentUIManager> m_permanentUI;
  Ref<GenericDialogModel> m_genericDialogModel;
  DESCRIBE(GenericDialogController, Nothing, INJECTED(m_permanentUI, m_genericDialogModel))
};

/// The message box itself, "GenericDialog". Its template closes it when the accept button is pressed.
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
