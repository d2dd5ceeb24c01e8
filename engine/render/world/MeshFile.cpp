#include "engine/render/world/MeshFile.h"

#include <algorithm>
#include <cstring>
#include <stdexcept>

namespace {
constexpr std::string_view mark = "mesh 1\n";

template <class T> void Put(std::string& out, const std::vector<T>& list) {
  uint32_t count = uint32_t(list.size());
  out.append(reinterpret_cast<const char*>(&count), sizeof count);
  out.append(reinterpret_cast<const char*>(list.data()), list.size() * sizeof(T));
}

template <class T> std::vector<T> ReadRecords(std::string_view& from) {
  uint32_t count = 0;
  if (from.size() < sizeof count) throw std::runtime_error("it ends too early");
  std::memcpy(&count, from.data(), sizeof count);
  from.remove_prefix(sizeof count);
  if (from.size() / sizeof(T) < count) throw std::runtime_error("it ends too early");
  std::vector<T> list(count);
  if (count) std::memcpy(static_cast<void*>(list.data()), from.data(), count * sizeof(T));
  from.remove_prefix(count * sizeof(T));
  return list;
}

struct BoneRecord {
  char name[32];
  int parent;
  Vec3 place;
};
}  // namespace

std::string WriteMeshFile(const Mesh& mesh) {
  std::vector<BoneRecord> bones;
  for (const Mesh::Bone& bone : mesh.bones) {
    BoneRecord& record = bones.emplace_back(BoneRecord{{}, bone.parent, bone.place});
    bone.name.copy(record.name, sizeof record.name - 1);
  }
  std::string out(mark);
  Put(out, mesh.corners);
  Put(out, mesh.indices);
  Put(out, mesh.parts);
  Put(out, bones);
  return out;
}

Mesh ReadMeshFile(std::string_view bytes) {
  if (!bytes.starts_with(mark)) throw std::runtime_error("it is no mesh of this version: build again");
  bytes.remove_prefix(mark.size());
  Mesh mesh;
  mesh.corners = ReadRecords<Mesh::Corner>(bytes);
  mesh.indices = ReadRecords<uint32_t>(bytes);
  mesh.parts = ReadRecords<Mesh::Part>(bytes);
  for (const BoneRecord& bone : ReadRecords<BoneRecord>(bytes))
    mesh.bones.push_back({std::string(bone.name, strnlen(bone.name, sizeof bone.name)), bone.parent, bone.place});
  if (std::ranges::any_of(mesh.indices, [&](uint32_t index) { return index >= mesh.corners.size(); }))
    throw std::runtime_error("it names corners that it lacks");
  mesh.Changed();
  return mesh;
}
