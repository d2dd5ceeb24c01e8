#include "engine/ui/driver/DriveScript.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/FromText.h"
#include "engine/device/Files.h"

namespace {
struct CommandForm {
  std::string_view name;
  std::string_view words;  // a letter for each word: t for a text, n for a number, w for a whole number
  bool takesMore = false;  // any number of texts may follow
};
constexpr CommandForm forms[] = {{"wait", "tn"},         {"tap", "t"},   {"drag", "tt"},       {"type", "tt"},
                                 {"expect", "tt"},       {"back", ""},   {"random", "ww"},     {"shot", "t"},
                                 {"tree", "t"},          {"pause", "n"}, {"quit", ""},         {"key", "t"},
                                 {"until", "tnt", true}, {"may", "t"},   {"check", "t", true}, {"include", "t"}};

/// Splits a line into words. A word in quotes may have blanks, and \" for a quote.
std::vector<std::string> WordsOf(std::string_view line, std::string& mistake) {
  std::vector<std::string> words;
  for (size_t i = 0; i < line.size();) {
    if (blanks.find(line[i]) != blanks.npos) {
      i++;
      continue;
    }
    if (line[i] == '#') break;
    std::string& word = words.emplace_back();
    if (line[i] != '"') {
      while (i < line.size() && blanks.find(line[i]) == blanks.npos) word += line[i++];
      continue;
    }
    for (i++; i < line.size() && line[i] != '"'; i++) {
      if (line[i] == '\\' && i + 1 < line.size()) i++;
      word += line[i];
    }
    if (i == line.size()) mistake = "a closing quote is missing";
    i++;
  }
  return words;
}

std::string MistakeIn(const DriveCommand& command) {
  auto form = std::ranges::find(forms, command.name, &CommandForm::name);
  if (form == std::end(forms)) return "there is no command " + command.name;
  size_t given = form->takesMore ? std::min(command.words.size(), form->words.size()) : command.words.size();
  if (given != form->words.size())
    return command.name + " takes " + std::to_string(form->words.size()) + " words" + (form->takesMore ? " or more" : "") +
           ", not " + std::to_string(command.words.size());
  for (size_t i = 0; i < given; i++) {
    double number = 0;
    int whole = 0;
    std::string mistake;
    if (form->words[i] == 'n') mistake = FromText(command.words[i], number);
    if (form->words[i] == 'w') mistake = FromText(command.words[i], whole);
    if (!mistake.empty()) return mistake;
  }
  return {};
}
}  // namespace

std::vector<DriveCommand> ReadDriveScript(std::string_view text, const std::string& name) {
  std::vector<DriveCommand> commands;
  std::string mistakes;
  int number = 0;
  for (std::string_view line : Split(text, '\n')) {
    number++;
    DriveCommand command;
    std::string mistake;
    command.words = WordsOf(line, mistake);
    if (command.words.empty()) continue;
    command.name = command.words.front();
    command.words.erase(command.words.begin());
    command.text = Trim(line);
    command.place = name + ":" + std::to_string(number);
    if (mistake.empty()) mistake = MistakeIn(command);
    if (!mistake.empty()) mistakes += (mistakes.empty() ? "" : "\n") + command.place + ": " + mistake;
    if (mistake.empty() && command.name == "include") {
      std::ranges::move(ReadDriveScript(ReadFile(command.words[0]), command.words[0]), std::back_inserter(commands));
      continue;
    }
    commands.push_back(std::move(command));
  }
  if (!mistakes.empty()) throw std::runtime_error(mistakes);
  return commands;
}
