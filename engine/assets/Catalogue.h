#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

/// What one address names: a file of the content, or a part of one.
struct CatalogueEntry {
  std::string address;
  std::string kind;                 // chooses the loader: "template", "sprite", "sound", …
  std::string file;                 // its path, none when the part says all
  std::string part;                 // inside the file, as a picture in a sheet
  std::vector<std::string> labels;  // several may be loaded together by a label
  std::string variant{};            // what stood behind an @ when it was asked for
};

/// The addresses that can be loaded. Addresses are keys, never paths: some are built from a server's words.
class Catalogue {
 public:
  /// Every file below: "menu/Home.template" gets the address "menu/Home" and the kind "template".
  /// A file "catalogue.txt" there, if any, is read with AddList().
  void AddFolder(const std::string& folder);
  /// Every template below, by its own name alone: "ui/home/OptionsPopup/OptionsPopup.template" is "OptionsPopup".
  /// For those that lie beside the code of their screens. Two of one name are an error in the log.
  void AddTemplatesByName(const std::string& folder);
  /// One entry a line: `kind address file [part=name] [labels=a,b]`, files relative to the list,
  /// `-` for none.
  void AddList(const std::string& list);
  /// A later entry replaces an earlier one of the same kind and address.
  void Add(CatalogueEntry entry);

  const CatalogueEntry* Find(std::string_view address, const std::vector<std::string>& kinds) const;
  /// In the order in which they were added.
  std::vector<const CatalogueEntry*> Labelled(std::string_view label, const std::vector<std::string>& kinds) const;
  std::vector<const CatalogueEntry*> Below(std::string_view addressPrefix, const std::vector<std::string>& kinds) const;

 private:
  template <class P> std::vector<const CatalogueEntry*> Select(const std::vector<std::string>& kinds, P&& fits) const;
  std::vector<CatalogueEntry> m_entries;
  std::map<std::pair<std::string, std::string>, size_t> m_places;  // by address and kind
};
