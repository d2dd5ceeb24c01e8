#pragma once
#include <optional>

#include "engine/render/world/Mesh.h"
#include "tools/sculptures/Solid.h"

/// How a surface is drawn. The corners contain this for the shader "drawn".
struct SurfaceLook {
  Colour color;
  std::optional<Colour> top;  // the colour at its upper end
  float cell = 0.014f;        // the size of the cells in which the surface is measured
  bool line = true;           // whether there is a line around it
  float gloss = 0;
  float edge = 0;        // the larger it is, the more of the surface is in shade
  float loose = 1;       // the larger it is, the fewer triangles there are
  int even = 3;          // how many times dents in its shade are smoothed
  int area = 0;          // 1 to 4: it takes the colour with this number, which the wearer chooses
  int division = 0;      // the part of the body to which it belongs, so that clothes above can hide it
  int mark = 0;          // there is no line between surfaces with the same number; 0 stands for a number of its own
  bool strands = false;  // whether there are also lines between its solids; they fade towards the roots
};

struct Form {
  Solid solid;
  SurfaceLook look;
  std::vector<std::pair<Solid, int>> divisions;  // corners inside one belong to that division; the last one counts
};

/// Adds the smooth surface of a form.
void AddSurface(Mesh& mesh, const Form& form);
