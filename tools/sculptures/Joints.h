#pragma once
#include "engine/render/world/Mesh.h"
#include "tools/sculptures/Solid.h"

/// Gives a corner its shares of the bones that move the solids near it.
void SetBones(const Mesh& mesh, const Solid& solid, Mesh::Corner& corner);
