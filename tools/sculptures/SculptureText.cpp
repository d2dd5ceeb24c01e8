#include "tools/sculptures/SculptureText.h"

#include <map>

#include "engine/objects/EntryMembers.h"
#include "engine/objects/TemplateData.h"
#include "engine/render/world/BoneText.h"
#include "tools/sculptures/Surface.h"

namespace {
template <class T> auto Into(T& out) {
  return [&out](std::string_view text) { return FromText(text, out); };
}
template <class T> auto Into(std::vector<T>& out) {
  return [&out](std::string_view text) { return ReadList(text, out); };
}

class SculptureReader {
 public:
  SculptureReader(Mesh& mesh, const std::vector<TemplateLine>& lines, TemplateReader& reader)
      : m_mesh(mesh), m_lines(lines), m_reader(reader), m_bones(mesh, reader) {}

  void Read() {
    for (m_at = 1; m_at < m_lines.size();) {
      const TemplateLine& line = m_lines[m_at];
      m_reader.AtLine(line.number);
      if (line.kind == "form") {
        ReadForm();
        continue;
      }
      if (line.kind == "bone")
        m_bones.Read(line);
      else if (line.kind == "part")
        EndPart();
      else
        m_reader.Fail(line.kind + ": expected bone, form or part");
      m_at++;
    }
    EndPart();
  }

 private:
  void ReadForm() {
    const TemplateLine& line = m_lines[m_at++];
    Form form;
    SurfaceLook& look = form.look;
    ReadMembers(line, m_reader,
                {{"color", Into(look.color)},
                 {"top", [&](std::string_view text) { return FromText(text, look.top.emplace()); }},
                 {"cell", Into(look.cell)},
                 {"grow", Into(form.solid.grow)},
                 {"line", Into(look.line)},
                 {"gloss", Into(look.gloss)},
                 {"edge", Into(look.edge)},
                 {"even", Into(look.even)},
                 {"loose", Into(look.loose)},
                 {"area", Into(look.area)},
                 {"division", Into(look.division)},
                 {"mark", Into(look.mark)},
                 {"strands", Into(look.strands)}});
    m_marks = std::max(m_marks + 1, look.mark);
    if (!look.mark) look.mark = m_marks;
    ReadSolids(line.depth, form.solid, &form);
    form.solid.Prepare();
    if (form.solid.bounds().IsEmpty()) return m_reader.Fail("a form needs a solid");
    for (auto& [within, number] : form.divisions) within.Prepare();
    AddSurface(m_mesh, form);
  }

  void ReadSolids(int depth, Solid& into, Form* form) {
    while (m_at < m_lines.size() && m_lines[m_at].depth > depth) {
      const TemplateLine& line = m_lines[m_at++];
      m_reader.AtLine(line.number);
      bool mirror = false;
      Solid solid = ReadSolid(line, mirror);
      ReadSolids(line.depth, solid, nullptr);
      if (line.kind == "division") {
        int number = 0;
        if (!form || !FromText(line.name, number).empty()) m_reader.Fail("a division is a number right below a form");
        if (form) form->divisions.emplace_back(std::move(solid), number);
        continue;
      }
      into.inside.push_back(solid);
      if (!mirror) continue;
      solid.mirrored = true;
      MirrorBones(solid);
      into.inside.push_back(std::move(solid));
    }
  }

  Solid ReadSolid(const TemplateLine& line, bool& mirror) {
    static const std::map<std::string, Solid::Kind> kinds{{"group", Solid::Kind::Group},
                                                          {"ball", Solid::Kind::Ball},
                                                          {"tube", Solid::Kind::Tube},
                                                          {"box", Solid::Kind::Box},
                                                          {"division", Solid::Kind::Box}};
    Solid solid;
    std::vector<std::string> bones;
    bool cut = false, keep = false;
    if (auto kind = kinds.find(line.kind); kind != kinds.end())
      solid.kind = kind->second;
    else
      m_reader.Fail(line.kind + ": expected group, ball, tube, box or division");
    ReadMembers(line, m_reader,
                {{"at", Into(solid.at)},
                 {"size", Into(solid.size)},
                 {"turn", Into(solid.turn)},
                 {"round", Into(solid.round)},
                 {"path", Into(solid.path)},
                 {"radius", Into(solid.radius)},
                 {"flat", Into(solid.flat)},
                 {"from", Into(solid.from)},
                 {"soft", Into(solid.soft)},
                 {"grow", Into(solid.grow)},
                 {"blunt", Into(solid.blunt)},
                 {"bones", Into(bones)},
                 {"mirror", Into(mirror)},
                 {"cut", Into(cut)},
                 {"keep", Into(keep)}});
    if (solid.kind == Solid::Kind::Tube && (solid.path.size() < 2 || solid.radius.empty())) {
      m_reader.Fail("a tube needs a path and a radius");
      solid.kind = Solid::Kind::Group;
    }
    solid.use = cut ? Solid::Use::Cut : keep ? Solid::Use::Keep : Solid::Use::Join;
    solid.bones = m_bones.FindAll(bones);
    return solid;
  }

  void MirrorBones(Solid& solid) {
    for (int& bone : solid.bones) bone = std::max(m_bones.Find(BoneText::OnOtherSide(m_mesh.bones[size_t(bone)].name)), 0);
    for (Solid& inner : solid.inside) MirrorBones(inner);
  }

  void EndPart() {
    uint32_t first = m_mesh.parts.empty() ? 0 : m_mesh.parts.back().first + m_mesh.parts.back().count;
    if (uint32_t end = uint32_t(m_mesh.indices.size()); end > first) m_mesh.parts.push_back({first, end - first});
  }

  Mesh& m_mesh;
  const std::vector<TemplateLine>& m_lines;
  TemplateReader& m_reader;
  BoneText m_bones;
  size_t m_at = 0;
  int m_marks = 0;
};

std::shared_ptr<void> ReadEntry(const std::vector<TemplateLine>& lines, TemplateReader& reader) {
  auto mesh = std::make_shared<Mesh>();
  mesh->name = lines.front().name;
  SculptureReader(*mesh, lines, reader).Read();
  mesh->Changed();
  return mesh;
}
}  // namespace

std::shared_ptr<Mesh> ReadSculpture(const std::string& text, const std::string& name) {
  RegisterTemplateEntry("sculpture", typeid(Mesh), ReadEntry);
  AssetFile source{{name, "sculpture", {}, {}, {}}, {}};
  std::shared_ptr<Mesh> mesh;
  Assets().Make<Mesh>(name, [&](AssetLoad load) {
    mesh = std::static_pointer_cast<Mesh>(ReadEntryFile(text, source, std::move(load), typeid(Mesh)));
    return DoneTask(mesh);
  });
  return mesh;
}
