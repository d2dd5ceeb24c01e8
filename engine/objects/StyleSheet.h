#pragma once
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/TemplateLines.h"

class Catalogue;

/// Named sets of members, and named values, that templates use: `panel sprite=panel_blue`, `$gap=16`.
class StyleSheet {
 public:
  /// Reads every ".style" file of the catalogue that it hasn't read yet. Mistakes are logged.
  void ReadNew(const Catalogue& catalogue);
  void Read(std::string_view text, std::vector<TemplateMistake>& mistakes);

  const std::vector<TemplateMember>* Style(std::string_view name) const;
  /// Replaces each $name by its value. An unknown name stays, and `mistake` says so.
  std::string Resolve(std::string_view text, std::string& mistake) const;

 private:
  std::map<std::string, std::string, std::less<>> m_values;
  std::map<std::string, std::vector<TemplateMember>, std::less<>> m_styles;
  std::set<std::string> m_files;
};

StyleSheet& Styles();
