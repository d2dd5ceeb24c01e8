#pragma once
#include "engine/render/world/Mesh.h"

/// Gives what is seen from near more corners where it is bent, so that its outline looks round.
void Round(Mesh& mesh);
