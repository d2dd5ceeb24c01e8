#include "engine/objects/TemplateFile.h"

#include <algorithm>
#include <deque>

#include "engine/base/Find.h"
#include "engine/objects/StyleSheet.h"
#include "engine/objects/TemplateCompiler.h"

namespace {
std::deque<TemplateEntryKind>& EntryKinds() {
  static std::deque<TemplateEntryKind> kinds;
  return kinds;
}

std::string NameOfLine(const TemplateLine& line) {
  return line.name.empty() ? line.kind.substr(line.kind.rfind('/') + 1) : line.name;
}
}  // namespace

void RegisterTemplateEntry(std::string kind, std::type_index type, TemplateEntryReader reader) {
  if (!FindTemplateEntryKind(kind)) EntryKinds().push_back({std::move(kind), type, std::move(reader)});
}

const TemplateEntryKind* FindTemplateEntryKind(std::string_view kind) {
  return FindIn(EntryKinds(), kind, &TemplateEntryKind::kind);
}

TemplateFile::TemplateFile(std::string name, std::string_view text) : m_name(std::move(name)) {
  std::vector<TemplateLine>* target = nullptr;
  for (TemplateLine& line : ReadTemplateLines(text, m_mistakes)) {
    if (line.depth == 0 && line.mark) {
      Fail(line.number, "a file begins with an object");
      continue;
    }
    if (line.depth == 0) {
      if (const TemplateEntryKind* kind = FindTemplateEntryKind(line.kind))
        target = &m_entries.emplace_back(Entry{{}, kind, nullptr}).lines;
      else
        target = &m_sections.emplace_back(std::make_unique<Section>())->lines;
    }
    if (target) target->push_back(std::move(line));
  }
}

std::vector<std::string> TemplateFile::NestedAddresses() const {
  std::vector<std::string> addresses;
  for (auto& section : m_sections)
    for (const TemplateLine& line : section->lines) {
      bool local = std::ranges::any_of(m_sections, [&](auto& other) { return NameOfLine(other->lines.front()) == line.kind; });
      if (line.mark || line.kind == "Object" || local || ClassRegistry::Find(line.kind)) continue;
      if (!std::ranges::count(addresses, line.kind)) addresses.push_back(line.kind);
    }
  return addresses;
}

TemplateFile::Section* TemplateFile::FindSection(std::string_view name) {
  for (auto& section : m_sections) {
    if (NameOfLine(section->lines.front()) != name) continue;
    if (section->state == Section::Waiting) Compile(*section);
    return section.get();
  }
  return nullptr;
}

void TemplateFile::Compile(Section& section) {
  section.state = Section::Reading;
  TemplateCompiler(*this, *section.data).Compile({&section.lines});
  section.state = Section::Done;
}

void TemplateFile::Use(AssetLoad load, std::map<std::string, Template> nested) {
  m_load = std::make_unique<AssetLoad>(std::move(load));
  m_nested = std::move(nested);
}

void TemplateFile::ThrowMistakes() const {
  if (m_mistakes.empty()) return;
  std::vector<TemplateMistake> sorted = m_mistakes;
  std::ranges::stable_sort(sorted, {}, &TemplateMistake::line);
  std::string text;
  for (const TemplateMistake& mistake : sorted)
    text += (text.empty() ? "" : "\n") + m_name + ":" + std::to_string(mistake.line) + ": " + mistake.text;
  throw std::runtime_error(text);
}

std::shared_ptr<TemplateData> TemplateFile::CompileTemplate() {
  if (m_sections.empty()) Fail(1, "there is no object in it");
  for (auto& section : m_sections)
    if (section->state == Section::Waiting) Compile(*section);
  ThrowMistakes();
  return m_sections.front()->data;
}

std::shared_ptr<SceneData> TemplateFile::CompileScene() {
  if (m_sections.empty()) Fail(1, "there is no object in it");
  auto scene = std::make_shared<SceneData>();
  std::vector<const std::vector<TemplateLine>*> all;
  for (auto& section : m_sections) all.push_back(&section->lines);
  TemplateCompiler(*this, *scene).Compile(all);
  ThrowMistakes();
  return scene;
}

std::shared_ptr<void> TemplateFile::CompileEntry(std::type_index type) {
  if (!m_sections.empty()) Fail(m_sections[0]->lines[0].number, "no class or entry " + m_sections[0]->lines[0].kind);
  auto first = std::ranges::find(m_entries, type, [](const Entry& entry) { return entry.kind->type; });
  std::shared_ptr<void> entry;
  if (first == m_entries.end()) {
    Fail(1, "it holds nothing of its kind");
  } else {
    TemplateData none;
    entry = TemplateCompiler(*this, none).FindEntry(type, first->lines.front().name);
  }
  ThrowMistakes();
  return entry;
}

namespace {
Task<std::map<std::string, Template>> LoadNested(std::vector<std::string> addresses, AssetLoad load) {
  std::map<std::string, Template> nested;
  for (const std::string& address : addresses) nested[address] = load.Need<TemplateData>(address);
  for (const std::string& address : addresses) co_await nested[address].Loaded();
  co_return nested;
}

std::string NameOf(const AssetFile& file) { return file.entry.address + "." + file.entry.kind; }

/// "effects/Hit@Fire" is the file "effects/Hit", in which "Fire" replaces each *.
void PutInVariant(std::string& text, const std::string& variant) {
  if (variant.empty()) return;
  for (size_t star = text.find('*'); star != text.npos; star = text.find('*', star + variant.size()))
    text.replace(star, 1, variant);
}

template <class T, auto compile> Task<std::shared_ptr<T>> LoadObjects(std::string text, AssetFile source, AssetLoad load) {
  Styles().ReadNew(Assets().catalogue);
  PutInVariant(text, source.entry.variant);
  auto file = std::make_shared<TemplateFile>(NameOf(source), text);
  std::map<std::string, Template> nested = co_await LoadNested(file->NestedAddresses(), load);
  file->Use(load, std::move(nested));
  co_return ((*file).*compile)();
}
constexpr auto LoadTemplate = LoadObjects<TemplateData, &TemplateFile::CompileTemplate>;
}  // namespace

Template ReadTemplate(std::string_view text, std::string name) {
  AssetFile source{{name, "template", {}, {}, {}}, {}};
  return Assets().Make<TemplateData>(name,
                                     [&](AssetLoad load) { return LoadTemplate(std::string(text), source, std::move(load)); });
}

std::shared_ptr<void> ReadEntryFile(const std::string& text, const AssetFile& source, AssetLoad load, std::type_index type) {
  Styles().ReadNew(Assets().catalogue);
  TemplateFile file(NameOf(source), text);
  file.Use(std::move(load), {});
  return file.CompileEntry(type);
}

void RegisterTemplateLoaders() {
  auto bytes = [](const AssetFile& file) { return file.bytes; };
  Assets().AddLoader<TemplateData, std::string>({"template"}, bytes, LoadTemplate);
  Assets().AddLoader<SceneData, std::string>({"scene"}, bytes, LoadObjects<SceneData, &TemplateFile::CompileScene>);
}
