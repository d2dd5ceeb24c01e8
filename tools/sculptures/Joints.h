#pragma once
#include "engine/render/world/Mesh.h"
#include "tools/sculptures/Solid.h"

/// Decides how strongly each bone near a corner moves it.
void SetBones(const Mesh& mesh, const Solid& solid, Mesh::Corner& corner);
