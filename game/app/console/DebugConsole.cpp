#include "game/app/console/DebugConsole.h"

#include <iomanip>
#include <sstream>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/ui/Canvases.h"

namespace {
constexpr size_t maxLines = 200;

std::string NameOfLevel(LogLevel level) {
  if (level == LogLevel::Error) return "error: ";
  return level == LogLevel::Warning ? "warning: " : "";
}
}  // namespace

void DebugConsole::OnCreate() {
  m_logSink = AddLogSink([inbox = m_inbox](const LogLine& line) {
    std::lock_guard guard(inbox->lock);
    inbox->lines.push_back(NameOfLevel(line.level) + PlainLogText(line.text));
  });
}

void DebugConsole::OnDestroy() { RemoveLogSink(m_logSink); }

void DebugConsole::OnUpdate(float) {
  if (std::exchange(m_toEnd, false)) scroll->SetPosition(1, 0);
  std::vector<std::string> added;
  {
    std::lock_guard guard(m_inbox->lock);
    added.swap(m_inbox->lines);
  }
  if (added.empty()) return;
  m_lines.insert(m_lines.end(), added.begin(), added.end());
  while (m_lines.size() > maxLines) m_lines.pop_front();
  std::string text;
  for (const std::string& shown : m_lines) text += (text.empty() ? "" : "\n") + shown;
  log->SetPlain(text);
  m_toEnd = true;
}

void DebugConsole::Run(std::string line) {
  std::istringstream in(line);
  Words words;
  for (std::string word; in >> std::quoted(word);) words.push_back(word);
  if (words.empty()) return;
  LogInfo("> {}", line);
  std::string name = words.front(), names;
  words.erase(words.begin());
  for (const Command& command : m_commands) {
    names += " " + command.name;
    if (!Iequals(command.name, name)) continue;
    try {
      std::string wrong = command.run(words);
      if (!wrong.empty()) LogWarning("{}: {}", command.name, wrong);
    } catch (...) {
      ReportFailure(std::current_exception(), command.name);
    }
    return;
  }
  LogWarning("There is no command {}. There are:{}", name, names);
}

void DebugConsole::Toggle() {
  panel->SetActive(!panel->activeSelf());
  LayoutNow(*panel);  // the list can only scroll to its end when its size is known
  m_toEnd = true;
}

void DebugConsole::RunTyped() {
  std::string typed = line->text();
  line->Show("");
  for (std::string_view one : Split(typed, '\n')) Run(std::string(one));
}

void DebugConsole::OnTyped(std::string text) {
  if (text.find('\n') != text.npos) RunTyped();
}
