#include "engine/render/world/MeshText.h"

#include <algorithm>

#include "engine/objects/EntryMembers.h"
#include "engine/render/world/Sculpture.h"

namespace {
constexpr size_t mostBones = 64;  // as the card takes

template <class T> std::string ReadList(std::string_view text, std::vector<T>& out) {
  for (const std::string& item : ListItems(text))
    if (std::string mistake = FromText(item, out.emplace_back()); !mistake.empty()) return mistake;
  return {};
}

/// ArmLeft and ArmRight.
std::string OnOtherSide(const std::string& name) {
  return name.ends_with("Left") ? name.substr(0, name.size() - 4) + "Right" : name;
}

class MeshTextReader {
 public:
  MeshTextReader(Mesh& mesh, TemplateReader& reader) : m_mesh(mesh), m_reader(reader) {}

  /// A `form` and the solids below it, which grow together; gives the first line after them.
  size_t ReadForm(const std::vector<TemplateLine>& lines, size_t at) {
    const TemplateLine& line = lines[at];
    m_reader.AtLine(line.number);
    SculptureLook look;
    Sculpture all;
    auto into = [](auto& out) { return [&out](std::string_view text) { return FromText(text, out); }; };
    ReadMembers(line, m_reader,
                {{"color", into(look.color)},
                 {"top", [&](std::string_view text) { return FromText(text, look.top.emplace()); }},
                 {"cell", into(look.cell)},
                 {"grow", into(all.grow)},
                 {"line", into(look.line)},
                 {"gloss", into(look.gloss)},
                 {"edge", into(look.edge)},
                 {"even", into(look.even)},
                 {"area", into(look.area)},
                 {"strands", into(look.strands)}});
    size_t next = ReadSolids(lines, at + 1, line.depth, all);
    all.Prepare();
    m_forms.emplace_back(std::move(all), look);
    return next;
  }

  /// Forms of one visual know of each other.
  void EndVisual() {
    for (size_t i = 0; i < m_forms.size(); i++) {
      std::vector<const Sculpture*> above;
      for (size_t j = i + 1; j < m_forms.size(); j++)
        if (m_forms[j].second.line > 0) above.push_back(&m_forms[j].first);
      AddSculpture(m_mesh, m_forms[i].first, m_forms[i].second, above);
    }
    m_forms.clear();
  }

  void Read(const TemplateLine& line) {
    m_reader.AtLine(line.number);
    EndVisual();
    if (line.kind == "visual") return;
    if (line.kind == "bone") return ReadBone(line);
    if (line.kind != "part") return ReadShape(line);
    EndPart();
  }

  void EndPart() {
    EndVisual();
    uint32_t first = m_mesh.parts.empty() ? 0 : m_mesh.parts.back().first + m_mesh.parts.back().count;
    if (uint32_t end = uint32_t(m_mesh.indices.size()); end > first) m_mesh.parts.push_back({first, end - first});
  }

 private:
  size_t ReadSolids(const std::vector<TemplateLine>& lines, size_t at, int depth, Sculpture& into) {
    while (at < lines.size() && lines[at].depth > depth) {
      const TemplateLine& line = lines[at];
      m_reader.AtLine(line.number);
      Sculpture solid;
      std::vector<std::string> bones;
      bool mirror = false, cut = false, keep = false;
      auto value = [](auto& out) { return [&out](std::string_view text) { return FromText(text, out); }; };
      auto list = [](auto& out) { return [&out](std::string_view text) { return ReadList(text, out); }; };
      solid.kind = line.kind == "ball"   ? Sculpture::Kind::Ball
                   : line.kind == "tube" ? Sculpture::Kind::Tube
                   : line.kind == "box"  ? Sculpture::Kind::Box
                                         : Sculpture::Kind::Group;
      ReadMembers(line, m_reader,
                  {{"at", value(solid.at)},
                   {"size", value(solid.size)},
                   {"turn", value(solid.turn)},
                   {"round", value(solid.round)},
                   {"path", list(solid.path)},
                   {"radius", list(solid.radius)},
                   {"flat", value(solid.flat)},
                   {"from", value(solid.from)},
                   {"soft", value(solid.soft)},
                   {"grow", value(solid.grow)},
                   {"shell", value(solid.shell)},
                   {"blunt", value(solid.blunt)},
                   {"bones", list(bones)},
                   {"mirror", value(mirror)},
                   {"cut", value(cut)},
                   {"keep", value(keep)},
                   {"drawn", value(solid.drawn)}});
      solid.use = cut ? Sculpture::Use::Cut : keep ? Sculpture::Use::Keep : Sculpture::Use::Join;
      for (const std::string& bone : bones) {
        if (Find(bone) < 0) m_reader.Fail("no bone " + bone + " above this line");
        solid.bones.push_back(std::max(Find(bone), 0));
      }
      at = ReadSolids(lines, at + 1, line.depth, solid);
      into.inside.push_back(solid);
      if (!mirror) continue;
      solid.mirrored = true;
      Mirror(solid);
      into.inside.push_back(solid);
    }
    return at;
  }

  /// Its bones, and those of all inside it, on the other side.
  void Mirror(Sculpture& solid) {
    for (int& bone : solid.bones) bone = std::max(Find(OnOtherSide(m_mesh.bones[size_t(bone)].name)), 0);
    for (Sculpture& inner : solid.inside) Mirror(inner);
  }

  struct Above {
    int depth;
    std::string name;
  };

  int Find(const std::string& name) const {
    auto found = std::ranges::find(m_mesh.bones, name, &Mesh::Bone::name);
    return found == m_mesh.bones.end() ? -1 : int(found - m_mesh.bones.begin());
  }

  void ReadBone(const TemplateLine& line) {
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

  void ReadShape(const TemplateLine& line) {
    Shape shape;
    std::vector<std::string> bones;
    auto into = [](auto& out) { return [&out](std::string_view text) { return FromText(text, out); }; };
    auto list = [](auto& out) { return [&out](std::string_view text) { return ReadList(text, out); }; };
    ReadMembers(line, m_reader,
                {{"at", into(shape.at)},
                 {"size", into(shape.size)},
                 {"turn", into(shape.turn)},
                 {"flat", into(shape.flat)},
                 {"path", list(shape.path)},
                 {"radius", list(shape.radius)},
                 {"profile", list(shape.profile)},
                 {"bones", list(bones)},
                 {"mirror", into(shape.mirror)},
                 {"around", into(shape.around)},
                 {"arc", into(shape.arc)},
                 {"color", into(shape.look.color)},
                 {"top", [&](std::string_view text) { return FromText(text, shape.look.top.emplace()); }},
                 {"sides", into(shape.look.sides)},
                 {"rings", into(shape.look.rings)},
                 {"smooth", into(shape.look.smooth)}});
    shape.look.sides = std::clamp(shape.look.sides, 3, 200);
    shape.look.rings = std::clamp(shape.look.rings, 2, 200);
    size_t corners = m_mesh.corners.size(), indices = m_mesh.indices.size();
    Add(line.kind, shape, bones);
    if (shape.mirror) {
      for (std::string& bone : bones) bone = OnOtherSide(bone);
      shape.look.mirrored = true;
      Add(line.kind, shape, bones);
    }
    Repeat(corners, indices, std::clamp(shape.around, 1, 200), shape.arc);
  }

  /// The same again, so many in a ring about the vertical axis, or in a part of it with the shape in its middle.
  void Repeat(size_t firstCorner, size_t firstIndex, int count, float arc) {
    size_t endCorner = m_mesh.corners.size(), endIndex = m_mesh.indices.size();
    for (int copy = 1; copy < count; copy++) {
      Quat turn = TurnAbout({0, 1, 0}, arc < 360 ? arc * float(copy) / float(count - 1) : 360 * float(copy) / float(count));
      uint32_t shift = uint32_t(m_mesh.corners.size() - firstCorner);
      for (size_t i = firstCorner; i < endCorner; i++) {
        Mesh::Corner corner = m_mesh.corners[i];
        corner.place = turn * corner.place;
        corner.normal = turn * corner.normal;
        m_mesh.corners.push_back(corner);
      }
      for (size_t i = firstIndex; i < endIndex; i++) m_mesh.indices.push_back(m_mesh.indices[i] + shift);
    }
    if (arc >= 360 || count < 2) return;
    Quat back = TurnAbout({0, 1, 0}, -arc / 2);
    for (size_t i = firstCorner; i < m_mesh.corners.size(); i++) {
      m_mesh.corners[i].place = back * m_mesh.corners[i].place;
      m_mesh.corners[i].normal = back * m_mesh.corners[i].normal;
    }
  }

  struct Shape {
    ShapeLook look;
    Vec3 at{0, 0, 0}, size{1, 1, 1};
    Quat turn{1, 0, 0, 0};
    float flat = 1;
    std::vector<Vec3> path;
    std::vector<float> radius;
    std::vector<Vec2> profile;
    bool mirror = false;
    int around = 1;
    float arc = 360;
  };

  void Add(const std::string& kind, Shape& shape, const std::vector<std::string>& bones) {
    shape.look.bones.clear();
    for (const std::string& bone : bones) {
      shape.look.bones.push_back(Find(bone));
      if (Find(bone) < 0) return m_reader.Fail("no bone " + bone + " above this line");
    }
    ShapeBuilder builder(m_mesh, shape.look);
    if (kind == "ball")
      builder.Ball(shape.at, shape.size);
    else if (kind == "box")
      builder.Box(shape.at, shape.size, shape.turn);
    else if (kind == "tube" && shape.path.size() >= 2 && !shape.radius.empty())
      builder.Tube(shape.path, shape.radius, shape.flat);
    else if (kind == "lathe" && shape.profile.size() >= 2)
      builder.Lathe(shape.at, shape.profile, shape.flat);
    else
      m_reader.Fail(kind + ": expected bone, part, ball, box, tube with path and radius, or lathe with profile");
  }

  std::vector<std::pair<Sculpture, SculptureLook>> m_forms;
  Mesh& m_mesh;
  TemplateReader& m_reader;
  std::vector<Above> m_above;
};
}  // namespace

std::shared_ptr<Mesh> ReadMesh(const std::vector<TemplateLine>& lines, TemplateReader& reader) {
  auto mesh = std::make_shared<Mesh>();
  mesh->name = lines.front().name;
  MeshTextReader text(*mesh, reader);
  for (size_t i = 1; i < lines.size();)
    if (lines[i].kind == "form")
      i = text.ReadForm(lines, i);
    else
      text.Read(lines[i++]);
  text.EndPart();
  mesh->Changed();
  return mesh;
}
