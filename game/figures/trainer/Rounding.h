#pragma once
#include "engine/render/world/Mesh.h"

/// Adds corners where a mesh is bent, so that its outline looks round from near.
void Round(Mesh& mesh);
