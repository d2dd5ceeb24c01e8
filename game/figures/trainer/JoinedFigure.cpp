#include "game/figures/trainer/JoinedFigure.h"

#include "engine/base/Log.h"
#include "game/figures/trainer/Rounding.h"

namespace {
/// What the second extra number of a corner means. The shader "drawn" reads it in the same way.
struct CornerLook {
  float gloss;
  int area, division;
  explicit CornerLook(const Mesh::Corner& corner) : division(int(corner.extra.y) / 16) {
    float rest = corner.extra.y - float(division * 16);
    area = int(rest / 2);
    gloss = rest - float(area * 2);
  }
};

class Joiner {
 public:
  Mesh mesh;
  std::vector<Ref<Object>> bones;

  void Add(const SkinnedMesh& part, Flags<BodyDivisions> hidden) {
    if (!part.mesh()) return;
    const Mesh& source = *part.mesh();
    SetColours(part.values);
    AddBones(part);
    m_places.assign(source.corners.size(), -1);
    m_marks.fill(0);
    auto isHidden = [&](uint32_t index) { return hidden.bits >> CornerLook(source.corners[index]).division & 1; };
    for (size_t i = 0; i + 2 < source.indices.size(); i += 3) {
      const uint32_t* corners = &source.indices[i];
      if (hidden.bits && isHidden(corners[0]) && isHidden(corners[1]) && isHidden(corners[2])) continue;
      for (size_t j = 0; j < 3; j++) mesh.indices.push_back(Place(source, corners[j]));
    }
  }

 private:
  void SetColours(const Properties& values) {
    static const PropertyId ids[] = {PropertyIdOf("_Color"), PropertyIdOf("_Area1"), PropertyIdOf("_Area2"),
                                     PropertyIdOf("_Area3"), PropertyIdOf("_Area4")};
    for (size_t i = 0; i < 5; i++) {
      const PropertyValue* value = values.Find(ids[i]);
      m_colours[i] = value ? value->number : Vec4(1);
    }
  }

  void AddBones(const SkinnedMesh& part) {
    m_bones.clear();
    for (size_t i = 0; i < part.bones().size(); i++) {
      auto known = std::ranges::find(bones, part.bones()[i]);
      m_bones.push_back(uint8_t(known - bones.begin()));
      if (known != bones.end()) continue;
      Mesh::Bone bone = part.mesh()->bones[i];
      if (bone.parent >= 0) bone.parent = m_bones[size_t(bone.parent)];
      mesh.bones.push_back(bone);
      bones.push_back(part.bones()[i]);
    }
  }

  uint32_t Place(const Mesh& source, uint32_t index) {
    if (m_places[index] >= 0) return uint32_t(m_places[index]);
    Mesh::Corner corner = source.corners[index];
    CornerLook look(corner);
    Vec4 colour = m_colours[0] * (look.area ? m_colours[size_t(std::min(look.area, 4))] : Vec4(1));
    for (int i = 0; i < 3; i++) corner.colour[i] = uint8_t(float(corner.colour[i]) * Clamp01(colour[i]) + 0.5f);
    corner.extra.y = look.gloss;
    uint8_t& mark = m_marks[corner.colour[3] % 128];  // so that no two surfaces have the same number
    if (!mark) mark = uint8_t(m_markCount++ % 127 + 1);
    corner.colour[3] = uint8_t(mark + corner.colour[3] / 128 * 128);
    for (uint8_t& bone : corner.bones) bone = bone < m_bones.size() ? m_bones[bone] : 0;
    m_places[index] = int(mesh.corners.size());
    mesh.corners.push_back(corner);
    return uint32_t(m_places[index]);
  }

  Vec4 m_colours[5];
  std::array<uint8_t, 128> m_marks{};  // for each surface of the part its new number
  int m_markCount = 0;
  std::vector<uint8_t> m_bones;  // for each bone of the part its index among all bones
  std::vector<int> m_places;     // for each corner of the part its new index, or −1
};
}  // namespace

void JoinedFigure::OnCreate() {
  m_character = object->Get<Character>();
  auto mark = [this] { m_changed = true; };
  m_character->OnVisualsChangedEvent.Connect(this, mark);
  m_character->SkinColorPostChangeEvent.Connect(this, mark);
}

void JoinedFigure::OnLateUpdate(float) {
  if (std::exchange(m_changed, false)) Join();
}

void JoinedFigure::Join() {
  Joiner joiner;
  if (const Asset<Mesh>& before = m_figure->mesh()) {  // the new mesh will be about as large
    joiner.mesh.corners.reserve(before->corners.size() * 5 / 4);
    joiner.mesh.indices.reserve(before->indices.size() * 5 / 4);
  }
  for (const VisualDef& def : m_character->EquippedVisuals()) {
    Visual* visual = m_character->VisualOf(def);
    if (!visual) continue;
    for (SkinnedMesh* part : visual->object->AllBelow<SkinnedMesh>()) {
      part->SetEnabled(false);  // the joined mesh draws it
      joiner.Add(*part, visual->HiddenDivisions());
    }
  }
  if (m_round) Round(joiner.mesh);
  m_triangles = int(joiner.mesh.indices.size() / 3);
  joiner.mesh.Changed();
  m_figure->SetMesh(Asset<Mesh>::Of(std::make_shared<Mesh>(std::move(joiner.mesh))));
  m_figure->SetBones(std::move(joiner.bones));
}
