#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/AssetStore.h"
#include "engine/objects/TemplateData.h"

/// One file while it is being read: its outermost objects, and entries of other modules. All mistakes are collected.
class TemplateFile {
 public:
  TemplateFile(std::string name, std::string_view text);

  /// Addresses of the templates that objects of this file are made from.
  std::vector<std::string> NestedAddresses() const;
  /// Call this before compiling anything; `nested` are the loaded templates of NestedAddresses().
  void Use(AssetLoad load, std::map<std::string, Template> nested);
  // Each throws all mistakes of the file, a line each: "Home.template:12: no class Buton".
  /// Each outermost object is a template of its own; gives the first.
  std::shared_ptr<TemplateData> CompileTemplate();
  /// All outermost objects as the roots of one scene.
  std::shared_ptr<SceneData> CompileScene();
  /// The first entry of that type, in a file that holds no objects.
  std::shared_ptr<void> CompileEntry(std::type_index type);

 private:
  friend class TemplateCompiler;
  struct Section {
    std::vector<TemplateLine> lines;
    std::shared_ptr<TemplateData> data = std::make_shared<TemplateData>();
    enum { Waiting, Reading, Done } state = Waiting;
  };
  struct Entry {
    std::vector<TemplateLine> lines;
    const struct TemplateEntryKind* kind;
    std::shared_ptr<void> value;
    bool read = false;
  };

  void Fail(int line, std::string mistake) { m_mistakes.push_back({line, std::move(mistake)}); }
  /// None when no outermost object has the name; compiled when it returns, unless it is under way.
  Section* FindSection(std::string_view name);
  void Compile(Section& section);
  void ThrowMistakes() const;

  std::string m_name;
  std::vector<TemplateMistake> m_mistakes;
  std::vector<std::unique_ptr<Section>> m_sections;
  std::vector<Entry> m_entries;
  std::map<std::string, Template> m_nested;
  std::unique_ptr<AssetLoad> m_load;
};

/// A kind of outermost entry that another module reads; see RegisterTemplateEntry.
struct TemplateEntryKind {
  std::string kind;
  std::type_index type;
  TemplateEntryReader read;
};
const TemplateEntryKind* FindTemplateEntryKind(std::string_view kind);
