#include "engine/assets/Catalogue.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/base/Log.h"

namespace fs = std::filesystem;

static std::vector<fs::path> FilesBelow(const std::string& folder) {
  std::error_code error;
  std::vector<fs::path> files;
  for (auto& file : fs::recursive_directory_iterator(folder, error))
    if (file.is_regular_file()) files.push_back(file.path());
  if (error) LogError("no content folder {}: {}", folder, error.message());
  std::ranges::sort(files);
  return files;
}

void Catalogue::AddTemplatesByName(const std::string& folder) {
  std::map<std::string, fs::path> added;
  for (auto& file : FilesBelow(folder)) {
    if (file.extension() != ".template") continue;
    std::string name = file.stem().string();
    auto [other, isNew] = added.emplace(name, file);
    if (!isNew) LogError("Two templates are called {}: {} and {}", name, other->second.string(), file.string());
    Add({name, "template", file, {}, {}});
  }
}

void Catalogue::AddFolder(const std::string& folder) {
  for (auto& file : FilesBelow(folder)) {
    std::string kind = file.extension().string();
    if (kind.size() < 2 || file.filename() == "catalogue.txt") continue;
    std::string address = fs::path(file).replace_extension().lexically_relative(folder).generic_string();
    Add({address, kind.substr(1), file, {}, {}});
  }
  if (fs::path list = fs::path(folder) / "catalogue.txt"; fs::exists(list)) AddList(list);
}

void Catalogue::AddList(const std::string& list) {
  std::ifstream file(list);
  if (!file) LogError("no catalogue {}", list);
  std::string line;
  for (int number = 1; std::getline(file, line); number++) {
    std::istringstream words(line);
    CatalogueEntry entry;
    std::string path, word;
    if (!(words >> entry.kind) || entry.kind.starts_with("#")) continue;
    if (!(words >> entry.address >> path)) {
      LogError("{}:{}: expected kind, address and file", list, number);
      continue;
    }
    if (path != "-") entry.file = fs::path(list).parent_path() / path;
    while (words >> word) {
      if (word.starts_with("part=")) entry.part = word.substr(5);
      if (!word.starts_with("labels=")) continue;
      std::istringstream labels(word.substr(7));
      for (std::string label; std::getline(labels, label, ',');) entry.labels.push_back(label);
    }
    Add(std::move(entry));
  }
}

void Catalogue::Add(CatalogueEntry entry) {
  auto [place, isNew] = m_places.try_emplace({entry.address, entry.kind}, m_entries.size());
  if (isNew)
    m_entries.push_back(std::move(entry));
  else
    m_entries[place->second] = std::move(entry);
}

const CatalogueEntry* Catalogue::Find(std::string_view address, const std::vector<std::string>& kinds) const {
  for (auto& kind : kinds)
    if (auto place = m_places.find({std::string(address), kind}); place != m_places.end()) return &m_entries[place->second];
  return nullptr;
}

template <class P> std::vector<const CatalogueEntry*> Catalogue::Select(const std::vector<std::string>& kinds, P&& fits) const {
  std::vector<const CatalogueEntry*> found;
  for (auto& entry : m_entries)
    if (std::ranges::count(kinds, entry.kind) && fits(entry)) found.push_back(&entry);
  return found;
}

std::vector<const CatalogueEntry*> Catalogue::Labelled(std::string_view label, const std::vector<std::string>& kinds) const {
  return Select(kinds, [&](const CatalogueEntry& entry) { return std::ranges::count(entry.labels, label) > 0; });
}

std::vector<const CatalogueEntry*> Catalogue::Below(std::string_view prefix, const std::vector<std::string>& kinds) const {
  return Select(kinds, [&](const CatalogueEntry& entry) { return entry.address.starts_with(prefix); });
}
