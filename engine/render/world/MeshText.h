#pragma once
#include "engine/objects/TemplateReader.h"
#include "engine/render/world/Mesh.h"

/// Reads `mesh` entries: shapes that a text editor can change, and the bones that move them. All places are the mesh's own.
///
///   mesh Fan
///     bone Hips  at=0,0.9,0                        lines below it hang on it
///       bone ArmLeft  at=0.2,1.4,0 mirror=yes      also makes ArmRight on the other side
///     tube  path=[0,0.9,0 0,1.4,0] radius=[0.2 0.25] flat=0.7 bones=[Hips Spine] color=#d04040
///     ball  at=0,1.7,0 size=0.3,0.35,0.3 bones=[Head]
///     box   at=0,1,0 size=1,2,1 turn=0,45,0
///     lathe at=0,0,0 profile=[0.5,0 0.4,1 0,1.2]   radius and height, from below
///     part                                         what follows is drawn in the material of the next slot
///
/// All shapes: color, top (the colour at their upper end), bones (in their order along the shape), mirror, around=12 (so many in
/// a ring), arc=180 (in that part of it, the shape in its middle), sides, rings, smooth=no for edges.
std::shared_ptr<Mesh> ReadMesh(const std::vector<TemplateLine>& lines, TemplateReader& reader);
