#pragma once
#include <memory>
#include <string>

#include "engine/render/Material.h"
#include "engine/render/world/View.h"

/// What things in the world are drawn with when their template names no material. Shared.
struct WorldMaterials {
  static Asset<Material> Picture();  // sprites, trails
  static Asset<Material> Particle();
  static Asset<Material> Copy();   // of a whole picture, for DrawOver
  static Asset<Material> Solid();  // meshes, lit, with the colours of their corners
};

/// For drawing code: tells all shaders of things in the world how this camera looks.
void UseView(const View& view);

/// Makes the classes of this folder known to templates, and the entry `mesh`.
void RegisterWorldView();
