#include "engine/objects/TemplateLines.h"

#include <algorithm>

#include "engine/base/Find.h"

const TemplateMember* TemplateLine::Member(std::string_view memberName) const {
  return FindIn(members, memberName, &TemplateMember::name);
}

namespace {
/// Finds the end of a word. It may contain blanks within quotes and brackets.
size_t WordEnd(std::string_view line, size_t from, std::string& mistake) {
  int open = 0;
  size_t i = from;
  for (; i < line.size() && (line[i] != ' ' || open > 0); i++) {
    if (line[i] == '(' || line[i] == '[') open++;
    if (line[i] == ')' || line[i] == ']') open--;
    if (line[i] != '"') continue;
    for (i++; i < line.size() && line[i] != '"'; i++)
      if (line[i] == '\\') i++;
    if (i >= line.size()) mistake = "a closing quote is missing";
  }
  if (open > 0) mistake = "a closing bracket is missing";
  if (open < 0) mistake = "an opening bracket is missing";
  return std::min(i, line.size());
}

std::string Unquote(std::string_view quoted) {
  std::string text;
  for (size_t i = 1; i + 1 < quoted.size(); i++) {
    bool escaped = quoted[i] == '\\' && i + 2 < quoted.size();
    if (escaped) i++;
    text += escaped && quoted[i] == 'n' ? '\n' : quoted[i];
  }
  return text;
}

bool IsQuoted(std::string_view word) { return word.size() >= 2 && word.front() == '"' && word.back() == '"'; }

/// Finds the = between a name and its value. There is none if a bracket or a quote comes first.
size_t EqualsSign(std::string_view word) {
  size_t place = word.find_first_of("=([\"");
  return place != word.npos && word[place] == '=' ? place : word.npos;
}

void AddWord(TemplateLine& line, std::string_view word) {
  size_t equals = EqualsSign(word);
  if (equals != word.npos) {
    std::string_view value = word.substr(equals + 1);
    bool quoted = IsQuoted(value);
    line.members.push_back(
        {std::string(word.substr(0, equals)), quoted ? Unquote(value) : std::string(value), quoted, line.number});
  } else if (line.kind.empty()) {
    line.kind = word;
  } else if (line.name.empty() && line.members.empty()) {
    line.name = word;
  } else {
    line.words.emplace_back(word);
  }
}

void ReadWords(std::string_view text, size_t from, TemplateLine& line, std::vector<TemplateMistake>& mistakes) {
  for (size_t i = from; i < text.size();) {
    if (text[i] == ' ') {
      i++;
      continue;
    }
    if (text[i] == '#') return;
    std::string mistake;
    size_t end = WordEnd(text, i, mistake);
    if (!mistake.empty()) mistakes.push_back({line.number, mistake});
    AddWord(line, text.substr(i, end - i));
    i = end;
  }
}
}  // namespace

std::vector<TemplateLine> ReadTemplateLines(std::string_view text, std::vector<TemplateMistake>& mistakes) {
  std::vector<TemplateLine> lines;
  int deepest = 0;
  for (int number = 1; !text.empty(); number++) {
    size_t end = text.find('\n');
    std::string_view row = text.substr(0, end);
    text.remove_prefix(end == text.npos ? text.size() : end + 1);
    if (row.ends_with('\r')) row.remove_suffix(1);
    size_t indent = row.find_first_not_of(' ');
    if (indent == row.npos || row[indent] == '#') continue;

    TemplateLine line;
    line.number = number;
    line.depth = int(indent / 2);
    if (row[indent] == '\t' || indent % 2) mistakes.push_back({number, "indent by two spaces a level"});
    if (row.size() > indent + 1 && row[indent + 1] == ' ' && std::string_view("+>.").find(row[indent]) != std::string_view::npos)
      line.mark = row[indent++];
    if (line.depth > deepest && line.mark != '.') {
      mistakes.push_back({number, "indented too deep: nothing above it can hold it"});
      line.depth = deepest;
    }
    ReadWords(row, indent, line, mistakes);
    if (line.mark == '.') {
      if (lines.empty() || !line.kind.empty())
        mistakes.push_back({number, "after a dot come members for the line above"});
      else
        std::ranges::move(line.members, std::back_inserter(lines.back().members));
      continue;
    }
    deepest = line.mark == '+' ? line.depth : line.depth + 1;
    lines.push_back(std::move(line));
  }
  return lines;
}

std::vector<std::string> ListItems(std::string_view text) {
  if (!text.starts_with('[') || !text.ends_with(']')) return {std::string(text)};
  text = text.substr(1, text.size() - 2);
  std::vector<std::string> items;
  for (size_t i = 0; i < text.size();) {
    if (text[i] == ' ') {
      i++;
      continue;
    }
    std::string mistake;
    size_t end = WordEnd(text, i, mistake);
    std::string_view item = text.substr(i, end - i);
    items.push_back(IsQuoted(item) ? Unquote(item) : std::string(item));
    i = end;
  }
  return items;
}
