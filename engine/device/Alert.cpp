#include "engine/device/Alert.h"

#include <SDL.h>

#include "engine/base/Log.h"
#include "engine/device/App.h"

std::vector<WaitingAlert>& WaitingAlerts() {
  static std::vector<WaitingAlert> waiting;
  return waiting;
}

namespace {
AlertPresenter& Presenter() {
  static AlertPresenter presenter;
  return presenter;
}

int ShowWindow(const WaitingAlert& alert) {
  std::vector<SDL_MessageBoxButtonData> buttons;
  for (size_t i = 0; i < alert.buttons.size(); i++) {
    Uint32 keys = i == 0 ? SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT | SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT : 0;
    buttons.push_back({keys, int(i), alert.buttons[i].c_str()});
  }
  SDL_MessageBoxData window{
      SDL_MESSAGEBOX_INFORMATION, nullptr, alert.title.c_str(), alert.text.c_str(), int(buttons.size()), buttons.data(), nullptr};
  int pressed = 0;
  if (SDL_ShowMessageBox(&window, &pressed)) LogError("no window for the message \"{}\": {}", alert.text, SDL_GetError());
  return pressed < 0 ? 0 : pressed;  // the window was closed without a button
}
}  // namespace

void SetAlertPresenter(AlertPresenter presenter) { Presenter() = std::move(presenter); }

Task<int> Alert(std::string title, std::string text, std::vector<std::string> buttons) {
  WaitingAlert alert{std::move(title), std::move(text), std::move(buttons), {}};
  LogInfo("{}: {}", alert.title, alert.text);
  Task<int> answer = alert.answer.task();
  if (Presenter())
    Presenter()(alert);
  else if (HasDisplay())
    Post([alert] { alert.answer.Set(ShowWindow(alert)); });  // the caller finishes its own work first
  else
    WaitingAlerts().push_back(std::move(alert));
  return answer;
}
