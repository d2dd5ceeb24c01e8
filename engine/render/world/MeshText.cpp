#include "engine/render/world/MeshText.h"

#include <algorithm>

#include "engine/objects/EntryMembers.h"
#include "engine/render/world/BoneText.h"
#include "engine/render/world/ShapeBuilder.h"

namespace {
class MeshTextReader {
 public:
  MeshTextReader(Mesh& mesh, TemplateReader& reader) : m_mesh(mesh), m_reader(reader), m_bones(mesh, reader) {}

  void Read(const TemplateLine& line) {
    m_reader.AtLine(line.number);
    if (line.kind == "bone") return m_bones.Read(line);
    if (line.kind != "part") return ReadShape(line);
    EndPart();
  }

  void EndPart() {
    uint32_t first = m_mesh.parts.empty() ? 0 : m_mesh.parts.back().first + m_mesh.parts.back().count;
    if (uint32_t end = uint32_t(m_mesh.indices.size()); end > first) m_mesh.parts.push_back({first, end - first});
  }

 private:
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
      for (std::string& bone : bones) bone = BoneText::OnOtherSide(bone);
      shape.look.mirrored = true;
      Add(line.kind, shape, bones);
    }
    Repeat(corners, indices, std::clamp(shape.around, 1, 200), shape.arc);
  }

  /// Repeats what was added since these places, in a ring around the vertical axis. With an `arc` below 360 degrees it is only a
  /// part of a ring.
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
    shape.look.bones = m_bones.FindAll(bones);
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

  Mesh& m_mesh;
  TemplateReader& m_reader;
  BoneText m_bones;
};
}  // namespace

std::shared_ptr<Mesh> ReadMesh(const std::vector<TemplateLine>& lines, TemplateReader& reader) {
  auto mesh = std::make_shared<Mesh>();
  mesh->name = lines.front().name;
  MeshTextReader text(*mesh, reader);
  for (size_t i = 1; i < lines.size(); i++) text.Read(lines[i]);
  text.EndPart();
  mesh->Changed();
  return mesh;
}
