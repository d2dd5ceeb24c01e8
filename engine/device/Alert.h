#pragma once
#include <string>
#include <vector>

#include "engine/base/Threads.h"

/// A message that nobody can see, as there is no display. A test can answer it.
struct WaitingAlert {
  std::string title, text;
  std::vector<std::string> buttons;
  Completion<int> answer;  // Set(index) presses a button
};

/// Shows alerts in the game's own look. Without this function they are windows of the system.
using AlertPresenter = std::function<void(const WaitingAlert&)>;
void SetAlertPresenter(AlertPresenter presenter);

/// Shows a message, and waits for the index of the button that is pressed. It works even without the game's content. If there is
/// no display, the text is logged, and a test can answer in WaitingAlerts().
Task<int> Alert(std::string title, std::string text, std::vector<std::string> buttons);
/// The oldest comes first. Remove the one that you answer.
std::vector<WaitingAlert>& WaitingAlerts();
