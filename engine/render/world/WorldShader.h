#pragma once
#include <memory>
#include <string>

#include "engine/render/Material.h"
#include "engine/render/world/View.h"

/// The standard materials of things in the world.
struct WorldMaterials {
  static Asset<Material> Picture();  // sprites, trails
  static Asset<Material> Particle();
  static Asset<Material> Copy();   // draws a whole picture as it is, with DrawOver()
  static Asset<Material> Solid();  // meshes with light and shade, in the colours of their corners
};

/// Tells all shaders of things in the world from where the camera looks.
void UseView(const View& view);

/// Makes this folder's classes and the entry `mesh` known to templates.
void RegisterWorldView();
