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
};

/// What the drawing says about itself, in attributes of its <svg> element. Lengths in the drawing's own pixels.
struct DrawingChoices {
  std::vector<float> border;           // data-border="24" or "left bottom right top": edges that aren't stretched
  std::vector<float> pivot{0.5, 0.5};  // data-pivot="0.5 0": from the lower left, 0 to 1
  float density = 100;                 // data-density="100": pixels for each unit of the world
  bool alone = false;                  // data-alone="yes": a texture of its own, whole, also found as a texture
  bool floor = false;                  // data-floor="yes": seen from the side, and still sharp
  bool tiles = false;                  // data-tiles="yes": repeated side by side, so nothing is cut off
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
  /// With further CSS rules, if any.
  Picture Draw(float scale, const std::string& style = {}) const;
  // For drawings that are recoloured.
  Picture DrawBase(float scale, const std::string& style = {}) const;
  Picture DrawMask(float scale, const std::string& style = {}) const;
  Picture DrawLight(float scale, const std::string& style = {}) const;

  /// That part alone, on all of the drawing's room.
  Drawing OnlyPart(const std::string& name) const;
  struct Area {
    float left, bottom, right, top;  // in pixels of the drawing, from its lower left
  };
  /// Where something shows, and a little more; nothing: an area without width.
  Area ShownArea() const;
  /// The same drawing as if it were only that large: everything drawn of it costs less.
  Drawing CutTo(const Area& area) const;

 private:
  std::string m_text;
  std::string m_style;  // CSS rules that always hold
};
