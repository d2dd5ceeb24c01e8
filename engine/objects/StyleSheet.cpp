#include "engine/objects/StyleSheet.h"

#include <algorithm>
#include <cctype>
#include <fstream>
#include <iterator>

#include "engine/assets/Catalogue.h"
#include "engine/base/Find.h"
#include "engine/base/Log.h"

StyleSheet& Styles() {
  static StyleSheet styles;
  return styles;
}

void StyleSheet::ReadNew(const Catalogue& catalogue) {
  for (const CatalogueEntry* entry : catalogue.Below("", {"style"})) {
    if (!m_files.insert(entry->file).second) continue;
    std::ifstream file(entry->file, std::ios::binary);
    std::string text{std::istreambuf_iterator<char>(file), {}};
    std::vector<TemplateMistake> mistakes;
    Read(text, mistakes);
    for (auto& mistake : mistakes) LogError("{}.style:{}: {}", entry->address, mistake.line, mistake.text);
  }
}

void StyleSheet::Read(std::string_view text, std::vector<TemplateMistake>& mistakes) {
  for (TemplateLine& line : ReadTemplateLines(text, mistakes)) {
    if (!line.kind.empty()) {
      m_styles[line.kind] = std::move(line.members);
      continue;
    }
    for (TemplateMember& value : line.members) {
      if (value.name.starts_with('$'))
        m_values[value.name.substr(1)] = std::move(value.value);
      else
        mistakes.push_back({line.number, "a style begins with its name, a value with $: " + value.name});
    }
  }
}

const std::vector<TemplateMember>* StyleSheet::Style(std::string_view name) const { return ValueIn(m_styles, name); }

std::string StyleSheet::Resolve(std::string_view text, std::string& mistake) const {
  std::string resolved;
  while (true) {
    size_t dollar = text.find('$');
    resolved += text.substr(0, dollar);
    if (dollar == text.npos) return resolved;
    text.remove_prefix(dollar + 1);
    size_t end =
        size_t(std::ranges::find_if_not(text, [](unsigned char c) { return std::isalnum(c) || c == '_'; }) - text.begin());
    auto value = m_values.find(text.substr(0, end));
    if (value != m_values.end())
      resolved += value->second;
    else
      mistake = "no value $" + std::string(text.substr(0, end));
    text.remove_prefix(end);
  }
}
