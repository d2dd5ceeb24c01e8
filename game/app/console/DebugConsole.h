#pragma once
#include <deque>
#include <memory>
#include <mutex>
#include <tuple>

#include "engine/base/FromText.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/ScrollView.h"
#include "game/contracts/IDebugConsole.h"

/// Shows the log over the game, and runs commands. A line has the command's name, and then its parameters, separated by blanks. A
/// parameter with blanks needs quotes.
class DebugConsole : public Component, public IDebugConsole {
 public:
  /// Adds a command that calls a member function. Its parameters can be integers, floats and texts. The command is removed when
  /// `target` is destroyed.
  template <class C, class... A> void AddCommand(std::string name, C& target, void (C::*operation)(A...)) {
    auto run = [target = Ref<C>(&target), operation](const Words& words) {
      std::tuple<std::decay_t<A>...> values;
      if (words.size() != sizeof...(A)) return "it takes " + std::to_string(sizeof...(A)) + " values";
      std::string wrong = std::apply([&](auto&... value) { return ReadAll(words, value...); }, values);
      if (wrong.empty()) std::apply([&](auto&... value) { ((*target).*operation)(value...); }, values);
      return wrong;
    };
    m_commands.push_back({std::move(name), std::move(run)});
  }
  /// Runs a line. If it is wrong or the command fails, the log says so.
  void Run(std::string line);

  void Toggle() override;
  /// Runs the line in the input field.
  void RunTyped();
  /// Runs the line in the input field as soon as it ends with a line break.
  void OnTyped(std::string text);

 protected:
  void OnCreate() override;
  void OnUpdate(float seconds) override;
  void OnDestroy() override;

 private:
  using Words = std::vector<std::string>;
  struct Command {
    std::string name;
    std::function<std::string(const Words&)> run;  // gives an error message, or an empty text
  };
  /// Lines of the log that may come from other threads.
  struct Inbox {
    std::mutex lock;
    std::vector<std::string> lines;
  };
  template <class... T> static std::string ReadAll(const Words& words, T&... values) {
    std::string wrong;
    size_t i = 0;
    ((wrong = wrong.empty() ? FromText(words[i++], values) : wrong), ...);
    return wrong;
  }

  std::vector<Command> m_commands;
  std::shared_ptr<Inbox> m_inbox = std::make_shared<Inbox>();
  std::deque<std::string> m_lines;
  int m_logSink = 0;
  bool m_toEnd = false;  // whether to scroll to the last line, as there are new ones

  Ref<Object> panel;
  Ref<ScrollView> scroll;
  Ref<Label> log;
  Ref<InputField> line;
  COMPONENT(DebugConsole, Component, FIELDS(panel, scroll, log, line) CALLS(Run, Toggle, RunTyped, OnTyped))
};
