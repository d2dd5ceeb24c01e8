#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/AssetStore.h"
#include "engine/objects/TemplateData.h"

/// A file of templates while it is being read. It collects all mistakes.
class TemplateFile {
 public:
  TemplateFile(std::string name, std::string_view text);

  /// The addresses of other files' templates that are used in this one.
  std::vector<std::string> NestedAddresses() const;
  /// Call this before compiling anything; `nested` are the loaded templates of NestedAddresses().
  void Use(AssetLoad load, std::map<std::string, Template> nested);
  // The next three throw all mistakes of the file together, one in each line: "Home.template:12: no class Buton".
  /// Makes a template of each outermost object, and gives the first.
  std::shared_ptr<TemplateData> CompileTemplate();
  /// Makes one scene, whose roots are all outermost objects.
  std::shared_ptr<SceneData> CompileScene();
  /// Reads a file that holds no objects, and gives its first entry of that type.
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
  /// Finds an outermost object by its name, and compiles it unless that has begun already. Null if there is none.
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

/// A kind of entry that another module reads, see RegisterTemplateEntry.
struct TemplateEntryKind {
  std::string kind;
  std::type_index type;
  TemplateEntryReader read;
};
const TemplateEntryKind* FindTemplateEntryKind(std::string_view kind);
