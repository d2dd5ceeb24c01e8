#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "engine/render/Picture.h"

/// What the drawing says about itself, in attributes of its <svg> element. Lengths in the drawing's own pixels.
struct DrawingChoices {
  std::vector<float> border;           // data-border="24" or "left bottom right top": edges that aren't stretched
  std::vector<float> pivot{0.5, 0.5};  // data-pivot="0.5 0": from the lower left, 0 to 1
  float density = 100;                 // data-density="100": pixels for each unit of the world
  bool alone = false;                  // data-alone="yes": a texture of its own, whole, also found as a texture
  bool tiles = false;                  // data-tiles="yes": repeated side by side, so nothing is cut off
  std::string index;                   // data-index="0": its number for texts, <sprite="folder" index=0>
  std::string labels;                  // data-labels="Eggs,Shop": loaded together under these names
  /// data-colors="green:#6cc644 blue:#3fa9f5": one picture for each, name_green and name_blue, with that currentColor.
  std::vector<std::pair<std::string, std::string>> colors;
};

/// One SVG file, drawn at any scale. Whatever is wrong with it throws std::runtime_error.
class Drawing {
 public:
  explicit Drawing(const std::filesystem::path& file);

  DrawingChoices choices;
  /// In pixels of the drawing.
  float width = 0, height = 0;
  Picture Draw(float scale, const std::string& color = {}) const;

 private:
  std::string m_text;
};
