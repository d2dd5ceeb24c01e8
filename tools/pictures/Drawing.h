#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "engine/render/Picture.h"

/// A group that becomes a part: <g id="ArmLeft" data-joint="120 300" data-on="Body">. It can't be inside another part.
struct PartChoices {
  std::string name;
  std::string on;            // data-on: the part to which it belongs; empty if that is the whole
  std::vector<float> joint;  // data-joint: the point around which it turns, in the drawing's own coordinates
  bool hidden = false;       // data-hidden="yes": it isn't seen until somebody shows it
  size_t begin, end;         // where its text begins and ends
};

/// What the attributes of the <svg> element say. Lengths are in the drawing's own pixels.
struct DrawingChoices {
  std::vector<float> border;           // data-border="24" or "left bottom right top": edges that aren't stretched
  std::vector<float> pivot{0.5, 0.5};  // data-pivot="0.5 0": shares of the size, from the lower left
  float density = 100;                 // data-density="100": pixels for each unit of the world
  /// data-figure="210": a figure in the world, of which there may be many. At scale 1 it is drawn with so many pixels for a unit,
  /// whatever its density is. It is kept with 16 bits a pixel.
  float figure = 0;
  bool alone = false;  // data-alone="yes": it gets a texture of its own, and can also be loaded as one
  bool floor = false;  // data-floor="yes": it stays sharp when it is seen at an angle
  bool tiles = false;  // data-tiles="yes": it is repeated side by side, so transparent edges stay
  /// data-recolor="yes": it is alone, and drawn as three textures. Elements with the classes c1 to c12 take the colours 1 to 12.
  /// They are white in NAME, and NAME_mask says where they are (see engine/render/Recolour.h). Elements with the class shade
  /// darken them. Those with the class light are put above them, and are in NAME_light.
  bool recolor = false;
  std::string index;   // data-index="0": its number in texts, as in <sprite="folder" index=0>
  std::string also;    // data-also="LoadingScreenBackground": another address
  std::string labels;  // data-labels="Eggs,Shop": names under which several pictures are loaded together
  /// data-colors="green:#6cc644 blue:#3fa9f5": makes the pictures name_green and name_blue. Each has its colour as currentColor.
  std::vector<std::pair<std::string, std::string>> colors;
  std::vector<PartChoices> parts;  // the lowest part comes first
};

/// An SVG file that can be drawn at any scale. Mistakes in it throw a std::runtime_error.
class Drawing {
 public:
  explicit Drawing(const std::filesystem::path& file);

  DrawingChoices choices;
  /// In the drawing's own pixels.
  float width = 0, height = 0;
  /// Only this part, in the same place.
  Drawing OnlyPart(size_t index) const;
  /// Only this rectangle is drawn, counted from the lower left. If it has no size, everything is drawn.
  struct Window {
    float left = 0, bottom = 0, width = 0, height = 0;
  } window;
  /// `style` may have further rules of CSS.
  Picture Draw(float scale, const std::string& style = {}) const;
  // The three textures of a drawing with `recolor`.
  Picture DrawBase(float scale, const std::string& style = {}) const;
  Picture DrawMask(float scale, const std::string& style = {}) const;
  Picture DrawLight(float scale, const std::string& style = {}) const;

 private:
  std::string m_text;
};
