#pragma once
#include <functional>
#include <vector>

struct AsyncCommand {
  std::function<void()> action;
  void Execute() const { action(); }
};

/// Runs commands one after another. Each must call OnCommandFinished() at its end, and after the last one the list calls back.
class AsyncCommandList {
 public:
  explicit AsyncCommandList(std::function<void()> callback) : m_callback(std::move(callback)) {}
  void AddCommand(AsyncCommand command) { m_commands.push_back(std::move(command)); }
  void Execute() {
    m_pendingCommands = int(m_commands.size());
    for (const AsyncCommand& command : std::vector(m_commands)) command.Execute();
  }
  void OnCommandFinished() {
    if (--m_pendingCommands <= 0 && m_callback) m_callback();
  }

 private:
  std::vector<AsyncCommand> m_commands;
  std::function<void()> m_callback;
  int m_pendingCommands = 0;
};
