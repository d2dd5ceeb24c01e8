#include "engine/objects/TemplateCompiler.h"

#include <algorithm>

#include "engine/objects/StyleSheet.h"

void TemplateCompiler::Fail(std::string mistake) {
  m_file.Fail(m_line, std::string(m_member) + (m_member.empty() ? "" : ": ") + mistake);
}

void TemplateCompiler::Compile(const std::vector<const std::vector<TemplateLine>*>& objects) {
  for (auto* lines : objects)
    for (const TemplateLine& line : *lines) AddLine(line);
  for (const Made& made : m_made) SetMembers(made);
}

void TemplateCompiler::AddLine(const TemplateLine& line) {
  m_line = line.number;
  int parent = line.depth == 0 ? -1 : m_path[size_t(line.depth) - 1];
  if (!line.words.empty()) Fail("expected name=value, not " + line.words.front());
  if (line.mark == '+') {
    if (const ClassInfo* added = parent >= 0 ? AddPart(parent, line.kind) : nullptr) AddMade(line, parent, added);
    return;
  }
  int node = line.mark == '>' ? FindChange(line, parent) : AddObject(line, parent);
  m_path.resize(size_t(line.depth));
  m_path.push_back(node);
}

int TemplateCompiler::AddObject(const TemplateLine& line, int parent) {
  const ClassInfo* info = ClassRegistry::Find(line.kind);
  bool isKnown = info || line.kind == "Object";
  if (!isKnown)
    if (const TemplateData* source = FindSource(line.kind)) return AddNested(line, *source, parent);
  int node = int(m_nodes.size());
  TemplateNode& made = m_nodes.emplace_back();
  made.name = line.name.empty() ? line.kind : line.name;
  made.parent = parent;
  made.isRect = parent >= 0 && m_nodes[size_t(parent)].isRect;
  if (info) AddPart(node, *info);
  if (info) m_nodes[size_t(node)].mainPart = m_nodes[size_t(node)].parts.size() - 1;
  if (isKnown) AddMade(line, node, info);  // if the class is unknown, its members aren't reported as well
  return node;
}

const TemplateData* TemplateCompiler::FindSource(const std::string& kind) {
  if (TemplateFile::Section* section = m_file.FindSection(kind)) {
    if (section->state == TemplateFile::Section::Done) return section->data.get();
    Fail(kind + " cannot hold itself");
    return nullptr;
  }
  const Template& nested = m_file.m_nested[kind];
  bool isAddress = kind.find('/') != std::string::npos || Assets().Knows<TemplateData>(kind);
  if (!nested) Fail(isAddress ? kind + ": " + nested.failure() : "no class " + kind);
  return nested.Get();
}

int TemplateCompiler::AddNested(const TemplateLine& line, const TemplateData& source, int parent) {
  int base = int(m_nodes.size());
  for (const TemplateNode& inner : source.nodes) {
    TemplateNode& node = m_nodes.emplace_back(inner);
    node.parent = inner.parent < 0 ? parent : inner.parent + base;
    node.nested = inner.parent >= 0;
    for (TemplatePart& part : node.parts)
      for (TemplateSetting& setting : part.settings) setting.base += base;
    for (TemplateOffer& offer : node.offers) offer.node += base;
  }
  TemplateNode& root = m_nodes[size_t(base)];
  root.isRect = root.isRect || (parent >= 0 && m_nodes[size_t(parent)].isRect);
  if (!line.name.empty()) root.name = line.name;
  AddMade(line, base, nullptr);
  return base;
}

int TemplateCompiler::FindChange(const TemplateLine& line, int parent) {
  int node = parent < 0 ? -1 : FindPath(parent, line.kind);
  if (node < 0) {
    Fail("nothing called " + line.kind + " to change in the template above");
    return parent;
  }
  AddMade(line, node, nullptr);
  return node;
}

const ClassInfo* TemplateCompiler::AddPart(int node, std::string_view className) {
  const ClassInfo* info = ClassRegistry::Find(className);
  if (info)
    AddPart(node, *info);
  else
    Fail("no class " + std::string(className));
  return info;
}

void TemplateCompiler::AddPart(int node, const ClassInfo& info) {
  auto& parts = m_nodes[size_t(node)].parts;
  auto has = [&](const ClassInfo& wanted) {
    return std::ranges::any_of(parts, [&](const TemplatePart& part) { return wanted.IsServedBy(*part.info); });
  };
  if (has(info) && info.single) return;  // another component has required it, or the nested template has it
  for (const ClassInfo* needed : info.required)
    if (!has(*needed)) AddPart(node, *needed);
  parts.push_back({&info, true, {}});
}

int TemplateCompiler::FindBelow(int node, std::string_view name, bool nestedToo) const {
  for (int i = node; i < int(m_nodes.size()); i++) {
    if (m_nodes[size_t(i)].name != name || (m_nodes[size_t(i)].nested && !nestedToo)) continue;
    for (int above = i; above >= 0; above = m_nodes[size_t(above)].parent)
      if (above == node) return i;
  }
  return -1;
}

int TemplateCompiler::FindPath(int from, std::string_view path) const {
  while (from >= 0) {
    size_t slash = path.find('/');
    int found = FindBelow(from, path.substr(0, slash), false);
    from = found >= 0 ? found : FindBelow(from, path.substr(0, slash), true);
    if (slash == path.npos) return from;
    path.remove_prefix(slash + 1);
  }
  return -1;
}

int TemplateCompiler::FindObject(std::string_view name) {
  if (place() < 0) {
    Fail("no object can be named here: " + std::string(name));
    return -1;
  }
  std::string_view first = name.substr(0, name.find('/'));
  for (bool nestedToo : {false, true}) {
    for (int node = m_node; node >= 0; node = m_nodes[size_t(node)].parent)
      if (int found = FindBelow(node, first, nestedToo); found >= 0) {
        int target = first.size() == name.size() ? found : FindPath(found, name.substr(first.size() + 1));
        if (target >= 0) return target;
      }
    for (int root = 0; root < int(m_nodes.size()); root++)
      if (m_nodes[size_t(root)].parent < 0 && FindBelow(root, first, nestedToo) >= 0) return FindPath(root, name);
  }
  Fail("no object " + std::string(name));
  return -1;
}

bool TemplateCompiler::HasComponent(int place, const std::function<bool(Component&)>& test) const {
  return std::ranges::any_of(m_nodes[size_t(place)].parts, [&](const TemplatePart& part) { return test(part.info->Sample()); });
}

Template TemplateCompiler::FindTemplate(std::string_view name) {
  if (TemplateFile::Section* section = m_file.FindSection(name)) {
    if (section->state == TemplateFile::Section::Done)
      return Template::Of(section->data, m_file.m_name + "#" + std::string(name));
    Fail(std::string(name) + " cannot hold itself");
    return {};
  }
  return Need<TemplateData>(name);
}

std::shared_ptr<void> TemplateCompiler::FindEntry(std::type_index type, std::string_view name) {
  for (auto& entry : m_file.m_entries) {
    if (entry.kind->type != type || entry.lines.front().name != name) continue;
    if (!entry.read) {
      entry.read = true;
      int line = m_line, node = m_node;
      std::string_view member = std::exchange(m_member, {});
      entry.value = entry.kind->read(entry.lines, *this);
      m_line = line;
      m_node = node;
      m_member = member;
    }
    return entry.value;
  }
  return nullptr;
}

std::string TemplateCompiler::Resolve(std::string_view text) {
  std::string mistake, resolved = Styles().Resolve(text, mistake);
  if (!mistake.empty()) Fail(mistake);
  return resolved;
}

bool TemplateCompiler::FindOperation(int node, std::string_view operation, StoredListener& out) const {
  for (const TemplatePart& part : m_nodes[size_t(node)].parts)
    if (const ClassCall* call = part.info->Call(operation)) {
      out.place = node;
      out.owner = part.info;
      out.call = call;
      return true;
    }
  return false;
}

StoredListener TemplateCompiler::ReadListener(std::string_view text, std::type_index signalValue) {
  size_t open = text.find('(');
  bool hasArgument = open != text.npos && text.ends_with(')') && text.size() > open + 2;
  std::string argument = hasArgument ? ListItems("[" + std::string(text.substr(open + 1, text.size() - open - 2)) + "]")[0] : "";
  std::string_view operation = text.substr(0, open);
  size_t dot = operation.rfind('.');

  StoredListener listener;
  if (dot != operation.npos) {
    int target = FindObject(operation.substr(0, dot));
    if (target < 0) return listener;
    operation.remove_prefix(dot + 1);
    if (!FindOperation(target, operation, listener)) Fail(m_nodes[size_t(target)].name + " offers no " + std::string(operation));
  } else {
    int node = place();
    while (node >= 0 && !FindOperation(node, operation, listener)) node = m_nodes[size_t(node)].parent;
    if (node < 0) Fail("nothing here or above offers " + std::string(operation));
  }
  if (!listener.call) return listener;

  std::string mistake;
  const CallType& type = *listener.call->type;
  if (type.argument == typeid(void)) {
    if (hasArgument) mistake = "takes no argument";
  } else if (hasArgument && type.fromObject) {
    listener.argumentPlace = FindObject(argument);
  } else if (hasArgument) {
    listener.argument = type.read(argument, mistake);
  } else if (type.argument != signalValue) {
    mistake = "needs an argument";
  }
  if (!mistake.empty()) Fail(std::string(operation) + ": " + mistake);
  return listener;
}

std::vector<StoredListener> TemplateCompiler::ReadListeners(std::string_view text, std::type_index signalValue) {
  std::vector<StoredListener> listeners;
  for (const std::string& item : ListItems(text))
    if (StoredListener listener = ReadListener(item, signalValue); listener.call) listeners.push_back(std::move(listener));
  return listeners;
}
