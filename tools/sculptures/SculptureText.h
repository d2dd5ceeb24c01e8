#pragma once
#include <memory>
#include <string>

#include "engine/render/world/Mesh.h"

/// Reads `sculpture` entries: round solids that grow together into one smooth surface, and the bones that move it. See
/// docs/trainer.md.
///
///   sculpture Vest
///     bone Hips  at=0,0.66,0                      as in meshes
///     form  color=#cfcfd6 area=1                  one surface, with a line around it (line=no: without)
///       tube  path=[0,0.7,0 0,1,0] radius=[0.12 0.1] flat=0.8 bones=[Hips Spine]
///       ball  at=0,1.1,0 size=0.2,0.2,0.3 cut=yes taken away from what stands before it; keep=yes: all but this is
///       group  grow=0.03                          these together, so much thicker
///       division 5  at=0,1,0 size=0.3,0.2,1       the body's corners in this box belong to that division
///     form  mark=1                                no line between forms of that number
///     part                                        the material of the next slot
/// Throws all mistakes, a line each.
std::shared_ptr<Mesh> ReadSculpture(const std::string& text, const std::string& name);
