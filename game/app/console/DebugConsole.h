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

/// Shows the log over the game, and runs commands: a name, then a word for each parameter. Quotes hold blanks together.
class DebugConsole : public Component, public IDebugConsole {
 public:
  /// Parameters are whole numbers, numbers or texts. The command ends with its target.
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
  /// What is wrong with the line is logged, as is a command's failure.
  void Run(std::string line);

  void Toggle() override;
  /// Runs what stands in the field.
  void RunTyped();
  /// The same as soon as it holds a line break.
  void OnTyped(std::string text);

 protected:
  void OnCreate() override;
  void OnUpdate(float seconds) override;
  void OnDestroy() override;

 private:
  using Words = std::vector<std::string>;
  struct Command {
    std::string name;
    std::function<std::string(const Words&)> run;  // gives what is wrong with the words
  };
  /// Lines that other threads may add.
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
  bool m_toEnd = false;  // new lines were laid out: the last one is to be seen

  Ref<Object> panel;
  Ref<ScrollView> scroll;
  Ref<Label> log;
  Ref<InputField> line;
  COMPONENT(DebugConsole, Component, FIELDS(panel, scroll, log, line) CALLS(Run, Toggle, RunTyped, OnTyped))
};
