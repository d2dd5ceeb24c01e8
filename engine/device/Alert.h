#pragma once
#include <string>
#include <vector>

#include "engine/base/Threads.h"

/// A message that waits for its answer because there is no display.
struct WaitingAlert {
  std::string title, text;
  std::vector<std::string> buttons;
  Completion<int> answer;  // Set(index) is the press of a button
};

/// Shows alerts within the program's own picture; set while there is one. Without it the system's window is used.
using AlertPresenter = std::function<void(const WaitingAlert&)>;
void SetAlertPresenter(AlertPresenter presenter);

/// The system's own message window, which needs no asset; done with the index of the pressed button. The game stands still
/// while it is open. Without a display it logs the text and waits in WaitingAlerts() for a test's answer.
Task<int> Alert(std::string title, std::string text, std::vector<std::string> buttons);
/// The oldest first; whoever answers one takes it out.
std::vector<WaitingAlert>& WaitingAlerts();
