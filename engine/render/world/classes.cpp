#include "engine/objects/Classes.h"

#include "engine/objects/TemplateData.h"
#include "engine/render/world/Beam.h"
#include "engine/render/world/Billboard.h"
#include "engine/render/world/CameraRig.h"
#include "engine/render/world/Cameras.h"
#include "engine/render/world/DetailLevels.h"
#include "engine/render/world/MeshRenderer.h"
#include "engine/render/world/MeshText.h"
#include "engine/render/world/Particles.h"
#include "engine/render/world/SpriteRenderer.h"
#include "engine/render/world/Trail.h"
#include "engine/render/world/WorldShader.h"

void RegisterWorldView() {
  RegisterClasses<Camera, RigCamera, CameraRig, CameraGroup, Billboard, Sun>();
  RegisterClasses<MeshRenderer, SkinnedMesh, SpriteRenderer, Particles, Trail, Beam, DetailLevels>();
  RegisterTemplateEntry<Mesh>("mesh", ReadMesh);
}
