#pragma once
#include <string>
#include <string_view>
#include <vector>

struct TemplateMistake {
  int line;
  std::string text;
};

/// `name=value` as written; a value in quotes is taken as it stands, all others may hold lists, calls and $values.
struct TemplateMember {
  std::string name;
  std::string value;
  bool quoted = false;
  int line = 0;
};

/// One entry of the text format: an object, a component, a change, or an outermost `clip`, `machine` and the like.
struct TemplateLine {
  int number = 0;
  int depth = 0;
  char mark = 0;  // '+' a component, '>' a change inside a nested template, 0 otherwise
  std::string kind;
  std::string name;
  std::vector<std::string> words;  // bare words after the name, as "PlaySound(PopupOpen)" in a clip
  std::vector<TemplateMember> members;

  const TemplateMember* Member(std::string_view memberName) const;
};

/// Splits the text into its entries; ". more=members" lines are joined to the one above. Never fails: notes mistakes.
std::vector<TemplateLine> ReadTemplateLines(std::string_view text, std::vector<TemplateMistake>& mistakes);

/// Splits "[a b(c d) "e f"]" into its items, without their quotes; a text without brackets is one item.
std::vector<std::string> ListItems(std::string_view text);
