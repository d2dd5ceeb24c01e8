#include "tools/pictures/Parts.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <optional>
#include <sstream>
#include <vector>

#include "engine/base/Math.h"

namespace {
constexpr int gap = 8;         // pixels around each part: room for outlines, and so that smaller versions don't mix neighbours
constexpr int largest = 2048;  // every phone can use pictures of this size
constexpr float mostOfFigure = 300'000;  // pixels at scale 1; the front and back of the largest figure then take 4 MB on a phone

/// Where something is drawn, in pixels of the drawing.
struct Box {
  float left, bottom, right, top;
};

struct Cut {
  int x, y, width, height;  // multiples of four, as the light is drawn at a quarter of the scale
  IVec2 place{0, 0};
};

/// Finds roughly where a part is visible. Empty for a joint that shows nothing, and only carries other parts.
std::optional<Box> Find(const Drawing& part) {
  constexpr float scale = 0.25f;
  Picture picture = part.Draw(scale);
  int left = picture.width, right = 0, bottom = picture.height, top = 0;
  for (int y = 0; y < picture.height; y++)
    for (int x = 0; x < picture.width; x++) {
      if (picture.At(x, y)[3] == 0) continue;
      left = std::min(left, x);
      right = std::max(right, x + 1);
      bottom = std::min(bottom, y);
      top = std::max(top, y + 1);
    }
  if (right < left) return {};
  return Box{float(left) / scale, float(bottom) / scale, float(right) / scale, float(top) / scale};
}

Cut CutOut(const std::optional<Box>& box, float scale) {
  if (!box) return {0, 0, 0, 0};
  int left = int(std::floor(box->left * scale - gap)) & ~3, bottom = int(std::floor(box->bottom * scale - gap)) & ~3;
  return {left, bottom, (int(std::ceil(box->right * scale + gap)) - left + 3) & ~3,
          (int(std::ceil(box->top * scale + gap)) - bottom + 3) & ~3};
}

struct Sheet {
  int width = 0, height = 0;
  int area() const { return width * height; }
};

/// Places the parts, beginning with the largest, each as low as the ones before leave room. Gives the height that all take.
int PackInto(int width, const std::vector<Cut*>& largestFirst) {
  std::vector<int> filled(size_t(width / 4));  // up to which height each column, four pixels wide, is taken
  int height = 4;
  for (Cut* cut : largestFirst) {
    size_t columns = size_t(cut->width / 4);
    if (columns > filled.size()) return largest + 1;
    int lowest = largest + 1;
    for (size_t x = 0; x + columns <= filled.size(); x++) {
      int y = columns ? *std::max_element(filled.begin() + long(x), filled.begin() + long(x + columns)) : 0;
      if (y >= lowest) continue;
      lowest = y;
      cut->place = {int(x) * 4, y};
    }
    for (size_t x = 0; x < columns; x++) filled[size_t(cut->place.x / 4) + x] = lowest + cut->height;
    height = std::max(height, lowest + cut->height);
  }
  return height;
}

/// Places the parts in the smallest sheet that has room for all, and isn't much longer than wide.
std::optional<Sheet> Pack(std::vector<Cut>& cuts) {
  std::vector<Cut*> largestFirst;
  for (Cut& cut : cuts) largestFirst.push_back(&cut);
  std::ranges::stable_sort(largestFirst, std::greater(), [](const Cut* cut) { return cut->width + 2 * cut->height; });
  std::optional<Sheet> best, first;
  for (int width = 32; width <= largest; width += width / 256 * 16 + 16) {
    Sheet sheet{width, PackInto(width, largestFirst)};
    if (sheet.height > largest) continue;
    if (!first) first = sheet;
    if (sheet.height > 2 * width || width > 2 * sheet.height + 32) continue;
    if (!best || sheet.area() < best->area()) best = sheet;
  }
  if (!best) best = first;
  if (best) PackInto(best->width, largestFirst);
  return best;
}

/// Copies a layer that is drawn at 1/`part` of the scale. If it has several maps, they lie above each other in both pictures.
void CopyIn(const Picture& from, const Cut& cut, Picture& to, int part, int maps = 1) {
  int width = cut.width / part, height = cut.height / part;
  for (int map = 0; map < maps; map++)
    for (int y = 0; y < height; y++)
      memcpy(to.At(cut.place.x / part, map * (to.height / maps) + cut.place.y / part + y), from.At(0, map * height + y),
             size_t(width) * 4);
}

/// Removes the maps that are empty. Gives a bit for each one that remains.
int DropEmptyMaps(Picture& mask) {
  int height = mask.height / 4, kept = 0;
  Picture full(mask.width, 0);
  for (int map = 0; map < 4; map++) {
    const uint8_t *begin = mask.At(0, map * height), *end = begin + size_t(height) * size_t(mask.width) * 4;
    bool isEmpty = true;
    for (const uint8_t* pixel = begin; pixel < end && isEmpty; pixel += 4) isEmpty = pixel[0] + pixel[1] + pixel[2] == 0;
    if (isEmpty) continue;
    kept |= 1 << map;
    full.pixels.insert(full.pixels.end(), begin, end);
    full.height += height;
  }
  if (kept) mask = std::move(full);
  return kept ? kept : 15;
}
}  // namespace

DrawnParts::DrawnParts(const Drawing& drawing, float wantedScale) : scale(wantedScale) {
  const std::vector<PartChoices>& parts = drawing.choices.parts;
  const float figure = drawing.choices.figure;
  std::vector<Drawing> alone;
  std::vector<std::optional<Box>> boxes;
  for (size_t i = 0; i < parts.size(); i++) boxes.push_back(Find(alone.emplace_back(drawing.OnlyPart(i))));

  std::vector<Cut> cuts;
  std::optional<Sheet> sheet;
  auto fits = [&] { return sheet && (figure == 0 || float(sheet->area()) <= mostOfFigure * wantedScale * wantedScale); };
  if (figure > 0) scale *= figure / drawing.choices.density;
  for (;; scale *= 0.98f) {
    cuts.clear();
    for (const std::optional<Box>& box : boxes) cuts.push_back(CutOut(box, scale));
    sheet = Pack(cuts);
    if (fits()) break;
  }

  picture = Picture(sheet->width, sheet->height);
  if (drawing.choices.recolor) {
    mask = Picture(sheet->width / 2, sheet->height * 2);
    light = Picture(sheet->width / 4, sheet->height / 4);
  }
  std::ostringstream out;
  for (size_t i = 0; i < parts.size(); i++) {
    const PartChoices& part = parts[i];
    const Cut& cut = cuts[i];
    if (cut.width > 0) {
      alone[i].window = {float(cut.x) / scale, float(cut.y) / scale, float(cut.width) / scale, float(cut.height) / scale};
      CopyIn(drawing.choices.recolor ? alone[i].DrawBase(scale) : alone[i].Draw(scale), cut, picture, 1);
      if (drawing.choices.recolor) {
        CopyIn(alone[i].DrawMask(scale / 2), cut, mask, 2, 4);
        CopyIn(alone[i].DrawLight(scale / 4), cut, light, 4);
      }
    }
    auto parent = std::ranges::find(parts, part.on, &PartChoices::name);
    out << ";" << part.name << "," << (parent == parts.end() ? -1 : parent - parts.begin());
    out << "," << part.joint[0] * scale << "," << (drawing.height - part.joint[1]) * scale;
    for (int number : {cut.x, cut.y, cut.width, cut.height, cut.place.x, cut.place.y, int(part.hidden)}) out << "," << number;
  }
  text = out.str();
  if (drawing.choices.recolor) maps = DropEmptyMaps(mask);
}
