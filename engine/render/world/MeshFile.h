#pragma once
#include <string>
#include <string_view>

#include "engine/render/world/Mesh.h"

/// A mesh that was made beforehand, as tools/sculptures does it. For the machine that it was made on: its numbers stand there as
/// in memory.
std::string WriteMeshFile(const Mesh& mesh);
/// Throws when something else stands there.
Mesh ReadMeshFile(std::string_view bytes);
