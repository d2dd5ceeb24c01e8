#include "game/ui/framework/layer/GenericDialog.h"

#include "engine/objects/World.h"

void GenericDialogController::ShowDialog(std::string title, std::string message, TextAlign textAlignment) {
  ShowDialog(std::move(title), std::move(message), {}, textAlignment);
}

void GenericDialogController::ShowDialog(std::string title, std::string message, std::function<void(bool, Ref<IScreen>)> onDone,
                                         TextAlign textAlignment) {
  auto fill = [model = m_genericDialogModel, title, message, onDone, textAlignment] {
    model->Title = title;
    model->Message = message;
    model->OnDone = onDone;
    model->Alignment = textAlignment;
  };
  m_permanentUI->OpenPopupInTurn("GenericDialog", std::move(fill)).Forget();
}

Task<> UIGenericDialog::OnOpen() {
  m_title->SetText(m_genericDialogModel->Title);
  m_message->SetText(m_genericDialogModel->Message);
  m_message->SetAlign(m_genericDialogModel->Alignment, TextPlace::Middle);
  bool isQuestion = bool(m_genericDialogModel->OnDone);
  world().sceneUnloaded.Disconnect(this);
  if (isQuestion)  // whoever has asked ends with the scene, for example when the connection is lost
    world().sceneUnloaded.Connect(this, [this](const std::string&) { CloseWithoutAnimation().Forget(); });
  for (const Ref<Object>& button : {m_acceptButton, m_okButton, m_cancelButton})
    button->SetActive(false);  // its text is looked up when it appears, and the language may have changed
  m_acceptButton->SetActive(!isQuestion);
  m_okButton->SetActive(isQuestion);
  m_cancelButton->SetActive(isQuestion);
  Listen(m_okButton, true);
  Listen(m_cancelButton, false);
  return DoneTask();
}

void UIGenericDialog::Listen(const Ref<Object>& button, bool ok) {
  Signal<>& click = button->Get<Button>()->click;
  click.DisconnectAll();  // the last question's listener may still be there
  if (auto onDone = m_genericDialogModel->OnDone) click.Connect(this, [this, onDone, ok] { onDone(ok, this); });
}
