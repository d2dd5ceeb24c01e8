#pragma once
#include "engine/render/world/Mesh.h"

/// Removes triangles from a closed surface, as long as this changes neither its shape nor its shade, its lines or the way it
/// bends. `loose` multiplies the difference that is allowed. With 1 it can't be seen.
void Simplify(Mesh& surface, const std::vector<Mesh::Bone>& bones, float loose = 1);
