#pragma once
#include "engine/render/world/Mesh.h"

/// Joins the triangles of a closed surface wherever that changes neither its shape nor its shade, its lines or the way it bends.
void Simplify(Mesh& surface, const std::vector<Mesh::Bone>& bones);
