#pragma once
#include "engine/render/world/Mesh.h"

/// Joins the triangles of a closed surface wherever that changes neither its shape nor its shade, its lines or the way it bends.
/// `loose`: so many times as far as where it is just not seen.
void Simplify(Mesh& surface, const std::vector<Mesh::Bone>& bones, float loose = 1);
