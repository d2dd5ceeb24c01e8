#pragma once
#include <string>
#include <string_view>
#include <vector>

struct TemplateMistake {
  int line;
  std::string text;
};

/// `name=value` as it is written. A value without quotes may be a list or a call, and may hold $values.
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

/// Splits a text into its entries. A line ". more=members" belongs to the entry above it. Mistakes are added to the list.
std::vector<TemplateLine> ReadTemplateLines(std::string_view text, std::vector<TemplateMistake>& mistakes);

/// Splits "[a b(c d) "e f"]" into its three items, without quotes. A text without brackets is a single item.
std::vector<std::string> ListItems(std::string_view text);
