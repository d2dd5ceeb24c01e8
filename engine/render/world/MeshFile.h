#pragma once
#include <string>
#include <string_view>

#include "engine/render/world/Mesh.h"

/// Writes a mesh into a file that can be read fast, as tools/sculptures does. The numbers are as in memory, so the file is only
/// for the machine that has made it.
std::string WriteMeshFile(const Mesh& mesh);
/// Throws if the bytes are no such file.
Mesh ReadMeshFile(std::string_view bytes);
