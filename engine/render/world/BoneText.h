#pragma once
#include "engine/objects/TemplateReader.h"
#include "engine/render/world/Mesh.h"

/// Reads the bones of `mesh` and similar entries: `bone ArmLeft  at=0.2,1.4,0 mirror=yes`. Each moves with the one above it.
class BoneText {
 public:
  BoneText(Mesh& mesh, TemplateReader& reader) : m_mesh(mesh), m_reader(reader) {}
  void Read(const TemplateLine& line);
  /// The index of a bone. −1 if it is unknown.
  int Find(std::string_view name) const;
  /// The indices of several bones. An unknown one is a mistake.
  std::vector<int> FindAll(const std::vector<std::string>& names) const;
  /// "ArmRight" for "ArmLeft".
  static std::string OnOtherSide(const std::string& name);

 private:
  struct Above {
    int depth;
    std::string name;
  };
  Mesh& m_mesh;
  TemplateReader& m_reader;
  std::vector<Above> m_above;
};

/// Reads a list of values.
template <class T> std::string ReadList(std::string_view text, std::vector<T>& out) {
  for (const std::string& item : ListItems(text))
    if (std::string mistake = FromText(item, out.emplace_back()); !mistake.empty()) return mistake;
  return {};
}
