#pragma once
#include <string>
#include <vector>

#include "engine/objects/TemplateFile.h"
#include "engine/objects/TemplateReader.h"

/// Turns the lines of one outermost object, or of a whole scene, into nodes: first all objects with their components, and then
/// the members, which may refer to any object.
class TemplateCompiler : public TemplateReader {
 public:
  TemplateCompiler(TemplateFile& file, TemplateData& data) : m_file(file), m_nodes(data.nodes) {}
  void Compile(const std::vector<const std::vector<TemplateLine>*>& objects);

  void Fail(std::string mistake) override;
  int FindObject(std::string_view name) override;
  bool HasComponent(int place, const std::function<bool(Component&)>& test) const override;
  std::vector<StoredListener> ReadListeners(std::string_view text, std::type_index signalValue) override;
  Template FindTemplate(std::string_view name) override;
  std::string Resolve(std::string_view text) override;
  void AtLine(int number) override { m_line = number; }
  int place() const override { return m_nodes.empty() ? -1 : m_node; }
  Setter ReadMember(const ClassInfo& info, const TemplateMember& member) override;

 protected:
  AssetLoad& load() override { return *m_file.m_load; }
  friend class TemplateFile;
  std::shared_ptr<void> FindEntry(std::type_index type, std::string_view name) override;

 private:
  /// The object or component that came of a line, and that gets the line's members.
  struct Made {
    const TemplateLine* line;
    int node;
    const ClassInfo* component;  // null for a plain object, a nested template or a change
    size_t parts;                // how many components the object had after this line
  };

  void AddLine(const TemplateLine& line);
  void AddMade(const TemplateLine& line, int node, const ClassInfo* component) {
    m_made.push_back({&line, node, component, m_nodes[size_t(node)].parts.size()});
  }
  int AddObject(const TemplateLine& line, int parent);
  int AddNested(const TemplateLine& line, const TemplateData& source, int parent);
  /// The template that objects of this kind are made from. Null, and a mistake, if there is none.
  const TemplateData* FindSource(const std::string& kind);
  int FindChange(const TemplateLine& line, int parent);
  const ClassInfo* AddPart(int node, std::string_view className);
  void AddPart(int node, const ClassInfo& info);

  void SetMembers(const Made& made);
  void SetMember(const Made& made, const TemplateMember& member);
  bool SetObjectMember(TemplateNode& node, const TemplateMember& member);
  bool SetPlace(TemplateNode& node, const std::vector<TemplateMember>& members);
  void SetOffered(int node, const std::string& target, const TemplateMember& member);
  bool SetComponentMember(int node, const ClassInfo* preferred, const TemplateMember& member, size_t partsSoFar);
  void ReadOffers(int node, std::string_view text);
  /// The members of the line's styles, and then its own, which count more.
  std::vector<TemplateMember> AllMembers(const TemplateLine& line);
  template <class T> void ReadInto(const TemplateMember& member, T& out);
  Setter ReadField(const ClassField& field, const TemplateMember& member);

  std::string Value(const TemplateMember& member) { return member.quoted ? member.value : Resolve(member.value); }
  int FindBelow(int node, std::string_view name, bool nestedToo) const;
  int FindPath(int from, std::string_view path) const;
  StoredListener ReadListener(std::string_view text, std::type_index signalValue);
  bool FindOperation(int node, std::string_view operation, StoredListener& out) const;

  TemplateFile& m_file;
  std::vector<TemplateNode>& m_nodes;
  std::vector<Made> m_made;
  std::vector<int> m_path;  // the last node at each depth
  int m_line = 0;
  int m_node = 0;             // the node whose members are being read
  std::string_view m_member;  // the member that is being read: mistakes name it
};
