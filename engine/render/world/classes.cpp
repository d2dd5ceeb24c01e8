#include "engine/objects/Classes.h"

#include "engine/objects/TemplateData.h"
#include "engine/render/world/Billboard.h"
#include "engine/render/world/CameraRig.h"
#include "engine/render/world/Cameras.h"
#include "engine/render/world/Decal.h"
#include "engine/render/world/DetailLevels.h"
#include "engine/render/world/MeshFile.h"
#include "engine/render/world/MeshRenderer.h"
#include "engine/render/world/MeshText.h"
#include "engine/render/world/Particles.h"
#include "engine/render/world/Ray.h"
#include "engine/render/world/SpriteRenderer.h"
#include "engine/render/world/Trail.h"
#include "engine/render/world/WorldShader.h"

namespace {
/// Loads texts with meshes. Some meshes were already made by tools/sculptures.
void RegisterMeshLoader() {
  struct Source {
    std::string text;
    std::shared_ptr<Mesh> made;
  };
  Assets().AddLoader<Mesh, Source>(
      {"mesh", "sculpted"},
      [](const AssetFile& file) {
        if (file.entry.kind == "mesh") return Source{file.bytes, nullptr};
        return Source{{}, std::make_shared<Mesh>(ReadMeshFile(file.bytes))};
      },
      [](Source source, AssetFile file, AssetLoad load) {
        if (source.made) return DoneTask(source.made);
        return DoneTask(std::static_pointer_cast<Mesh>(ReadEntryFile(source.text, file, std::move(load), typeid(Mesh))));
      });
}
}  // namespace

void RegisterWorldView() {
  RegisterClasses<Camera, RigCamera, CameraRig, CameraGroup, Billboard, Sun>();
  RegisterClasses<MeshRenderer, SkinnedMesh, SpriteRenderer, Decal, Particles, Trail, Ray, DetailLevels>();
  RegisterTemplateEntry<Mesh>("mesh", ReadMesh);
  RegisterMeshLoader();
}
