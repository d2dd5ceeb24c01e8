#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "engine/render/Picture.h"

/// A group that becomes a part of its own: <g id="ArmLeft" data-joint="120 300" data-on="Body">. Not inside another part.
struct PartChoices {
  std::string name;
  std::string on;            // data-on: the part that carries it; none: the whole
  std::vector<float> joint;  // data-joint: where it turns, in the drawing's own coordinates
  bool hidden = false;       // data-hidden="yes": until somebody shows it
  size_t begin, end;         // of its text
};

/// What the drawing says about itself, in attributes of its <svg> element. Lengths in the drawing's own pixels.
struct DrawingChoices {
  std::vector<float> border;           // data-border="24" or "left bottom right top": edges that aren't stretched
  std::vector<float> pivot{0.5, 0.5};  // data-pivot="0.5 0": from the lower left, 0 to 1
  float density = 100;                 // data-density="100": pixels for each unit of the world
  /// data-figure="210": a figure of the world, which many others may stand beside. It is drawn with so many pixels for a unit
  /// at scale 1, whatever its density, and kept in 16 bits a pixel.
  float figure = 0;
  bool alone = false;  // data-alone="yes": a texture of its own, whole, also found as a texture
  bool floor = false;  // data-floor="yes": seen from the side, and still sharp
  bool tiles = false;  // data-tiles="yes": repeated side by side, so nothing is cut off
  /// data-recolor="yes": alone, and drawn in three textures. What has the class c1 to c12 takes the colours 1 to 12, and
  /// is white in NAME; NAME_mask says where they go (see engine/render/Recolour.h). The class shade darkens them, the
  /// class light is put on top of them, from NAME_light.
  bool recolor = false;
  std::string index;   // data-index="0": its number for texts, <sprite="folder" index=0>
  std::string also;    // data-also="LoadingScreenBackground": a second address
  std::string labels;  // data-labels="Eggs,Shop": loaded together under these names
  /// data-colors="green:#6cc644 blue:#3fa9f5": one picture for each, name_green and name_blue, with that currentColor.
  std::vector<std::pair<std::string, std::string>> colors;
  std::vector<PartChoices> parts;  // the lowest first
};

/// One SVG file, drawn at any scale. Whatever is wrong with it throws std::runtime_error.
class Drawing {
 public:
  explicit Drawing(const std::filesystem::path& file);

  DrawingChoices choices;
  /// In pixels of the drawing.
  float width = 0, height = 0;
  /// That part alone, in the same place.
  Drawing OnlyPart(size_t index) const;
  /// Only this rectangle of it is drawn, counted from the lower left; all of it without a size.
  struct Window {
    float left = 0, bottom = 0, width = 0, height = 0;
  } window;
  /// With further CSS rules, if any.
  Picture Draw(float scale, const std::string& style = {}) const;
  // For drawings that are recoloured.
  Picture DrawBase(float scale, const std::string& style = {}) const;
  Picture DrawMask(float scale, const std::string& style = {}) const;
  Picture DrawLight(float scale, const std::string& style = {}) const;

 private:
  std::string m_text;
};
