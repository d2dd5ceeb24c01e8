#include "engine/render/world/BoneText.h"

#include <algorithm>

#include "engine/objects/EntryMembers.h"

namespace {
constexpr size_t mostBones = 64;  // the shader has room for so many
}

std::string BoneText::OnOtherSide(const std::string& name) {
  return name.ends_with("Left") ? name.substr(0, name.size() - 4) + "Right" : name;
}

int BoneText::Find(std::string_view name) const {
  auto found = std::ranges::find(m_mesh.bones, name, &Mesh::Bone::name);
  return found == m_mesh.bones.end() ? -1 : int(found - m_mesh.bones.begin());
}

std::vector<int> BoneText::FindAll(const std::vector<std::string>& names) const {
  std::vector<int> found;
  for (const std::string& name : names) {
    if (Find(name) < 0) m_reader.Fail("no bone " + name + " above this line");
    found.push_back(std::max(Find(name), 0));
  }
  return found;
}

void BoneText::Read(const TemplateLine& line) {
  Vec3 place(0);
  bool mirror = false;
  ReadMembers(line, m_reader,
              {{"at", [&](std::string_view text) { return FromText(text, place); }},
               {"mirror", [&](std::string_view text) { return FromText(text, mirror); }}});
  while (!m_above.empty() && m_above.back().depth >= line.depth) m_above.pop_back();
  std::string parent = m_above.empty() ? "" : m_above.back().name;
  m_above.push_back({line.depth, line.name});
  if (line.name.empty() || Find(line.name) >= 0) return m_reader.Fail("a bone needs a name of its own");
  m_mesh.bones.push_back({line.name, Find(parent), place});
  if (mirror) m_mesh.bones.push_back({OnOtherSide(line.name), Find(OnOtherSide(parent)), place * Vec3(-1, 1, 1)});
  if (m_mesh.bones.size() > mostBones) m_reader.Fail("a mesh can't have more than 64 bones");
}
