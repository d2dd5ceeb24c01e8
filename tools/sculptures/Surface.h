#pragma once
#include <optional>

#include "engine/render/world/Mesh.h"
#include "tools/sculptures/Solid.h"

/// How a solid is drawn. The shader "drawn" reads it from the corners.
struct SurfaceLook {
  Colour color;
  std::optional<Colour> top;  // the colour at its upper end
  float cell = 0.014f;        // how fine it is measured
  bool line = true;           // around it
  float gloss = 0;
  float edge = 0;        // larger: more of it lies in shade
  float loose = 1;       // larger: fewer triangles
  int even = 3;          // so often are dents smoothed out of its shade
  int area = 0;          // 1 to 4: takes the colour of that name, which its wearer chose
  int division = 0;      // of the body, which what is worn above can hide
  int mark = 0;          // surfaces with the same number have no line between them; 0: with one of its own
  bool strands = false;  // lines also where its solids meet, fading towards their roots
};

struct Form {
  Solid solid;
  SurfaceLook look;
  std::vector<std::pair<Solid, int>> divisions;  // corners inside one belong to that division; the last one wins
};

/// Adds the smooth surface of a form.
void AddSurface(Mesh& mesh, const Form& form);
