#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

/// What belongs to an address: a file, or a part of one.
struct CatalogueEntry {
  std::string address;
  std::string kind;                 // chooses the loader: "template", "sprite", "sound", …
  std::string file;                 // its path; may be empty if there is a part
  std::string part;                 // a part of the file, as a picture of a sheet
  std::vector<std::string> labels;  // all assets with the same label can be loaded together
  std::string variant{};            // what stood behind an @ in the address
};

/// All addresses that can be loaded. An address is never used as a path, as some come from a server.
class Catalogue {
 public:
  /// Adds all files below a folder. "menu/Home.template" gets the address "menu/Home" and the kind "template". If the folder has
  /// a file "catalogue.txt", AddList() reads it.
  void AddFolder(const std::string& folder);
  /// Adds all templates below a folder. Their addresses are their names without folders:
  /// "ui/home/OptionsPopup/OptionsPopup.template" is "OptionsPopup". If two have the same name, an error is logged.
  void AddTemplatesByName(const std::string& folder);
  /// Reads a list with an entry in each line: `kind address file [part=name] [labels=a,b]`. Paths begin at the list's folder. `-`
  /// means that there is no file.
  void AddList(const std::string& list);
  /// Adds an entry. It replaces an earlier one with the same kind and address.
  void Add(CatalogueEntry entry);

  const CatalogueEntry* Find(std::string_view address, const std::vector<std::string>& kinds) const;
  /// All entries with this label, in the order in which they were added.
  std::vector<const CatalogueEntry*> Labelled(std::string_view label, const std::vector<std::string>& kinds) const;
  std::vector<const CatalogueEntry*> Below(std::string_view addressPrefix, const std::vector<std::string>& kinds) const;

 private:
  template <class P> std::vector<const CatalogueEntry*> Select(const std::vector<std::string>& kinds, P&& fits) const;
  std::vector<CatalogueEntry> m_entries;
  std::map<std::pair<std::string, std::string>, size_t> m_places;  // the index of each entry by its address and kind
};
