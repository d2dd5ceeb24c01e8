#include "tools/pictures/Parts.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <sstream>

#include "engine/render/canvas/ShelfPacker.h"

namespace {
constexpr int gap = 8;  // so that neighbours don't show in smaller versions, and outlines have room

struct Cut {
  int x, y, width, height;  // even, so that half of the scale fits too
  ShelfPacker::Place place{0, 0};
};

Cut CutOut(const Picture& picture) {
  int left = picture.width, right = 0, bottom = picture.height, top = 0;
  for (int y = 0; y < picture.height; y++)
    for (int x = 0; x < picture.width; x++) {
      if (picture.At(x, y)[3] == 0) continue;
      left = std::min(left, x);
      right = std::max(right, x);
      bottom = std::min(bottom, y);
      top = std::max(top, y);
    }
  if (right < left) return {0, 0, 0, 0};  // only a joint that others hang on
  left = std::max(0, left - gap) & ~1;
  bottom = std::max(0, bottom - gap) & ~1;
  return {left, bottom, (std::min(picture.width, right + gap + 1) - left) & ~1,
          (std::min(picture.height, top + gap + 1) - bottom) & ~1};
}

/// One part, drawn in no more room than it takes.
struct Part {
  Part(const Drawing& alone, const Drawing::Area& shown, float scale) : drawing(alone) {
    if (shown.right <= shown.left) return;  // only a joint that others hang on
    auto evenBelow = [&](float length) { return int(std::floor(length * scale / 2)) * 2; };
    left = std::max(0, evenBelow(shown.left) - gap);
    bottom = std::max(0, evenBelow(shown.bottom) - gap);
    drawing = alone.CutTo({float(left) / scale, float(bottom) / scale, std::min(alone.width, shown.right + float(gap) / scale),
                           std::min(alone.height, shown.top + float(gap) / scale)});
    picture = drawing.choices.recolor ? drawing.DrawBase(scale) : drawing.Draw(scale);
    cut = CutOut(picture);
  }

  Drawing drawing;
  int left = 0, bottom = 0;  // of the picture in the whole one
  Picture picture;
  Cut cut{0, 0, 0, 0};
};

/// In the smallest square that has room for all; gives its side, or 0 when none has.
int Pack(std::vector<Part>& parts) {
  std::vector<Cut*> tallestFirst;
  for (Part& part : parts) tallestFirst.push_back(&part.cut);
  std::ranges::stable_sort(tallestFirst, std::greater(), &Cut::height);
  for (int side = 128; side <= 2048; side += 64) {
    ShelfPacker packer(side);
    auto fits = [&](Cut* cut) {
      std::optional<ShelfPacker::Place> place = packer.Add(cut->width + gap, cut->height + gap);
      if (place) cut->place = *place;
      return place.has_value();
    };
    if (std::ranges::all_of(tallestFirst, fits)) return side;
  }
  return 0;
}

/// `part` of 1: the whole scale, 2: half of it. Maps lie above each other in both pictures.
void CopyOut(const Picture& from, const Cut& cut, Picture& to, int part, int maps) {
  for (int map = 0; map < maps; map++)
    for (int y = 0; y < cut.height / part; y++) {
      int fromY = map * (from.height / maps) + cut.y / part + y, toY = map * (to.height / maps) + cut.place.y / part + y;
      int width = std::min(cut.width / part, from.width - cut.x / part);
      if (fromY < (map + 1) * (from.height / maps))
        memcpy(to.At(cut.place.x / part, toY), from.At(cut.x / part, fromY), size_t(width) * 4);
    }
}
}  // namespace

DrawnParts::DrawnParts(const Drawing& drawing, float wantedScale) : scale(wantedScale) {
  std::vector<Drawing> alone;
  std::vector<Drawing::Area> shown;
  for (const PartChoices& part : drawing.choices.parts) {
    alone.push_back(drawing.OnlyPart(part.name));
    shown.push_back(alone.back().ShownArea());
  }
  std::vector<Part> parts;
  int side = 0;
  for (;; scale *= 0.85f) {  // until they fit into one texture
    parts.clear();
    for (size_t i = 0; i < alone.size(); i++) parts.emplace_back(alone[i], shown[i], scale);
    side = Pack(parts);
    if (side > 0) break;
  }
  picture = Picture(side, side);
  if (drawing.choices.recolor) {
    mask = Picture(side / 2, side * 2);
    light = Picture(side / 2, side / 2);
  }
  std::ostringstream out;
  for (size_t i = 0; i < parts.size(); i++) {
    const PartChoices& part = drawing.choices.parts[i];
    const Cut& cut = parts[i].cut;
    if (cut.width > 0) CopyOut(parts[i].picture, cut, picture, 1, 1);
    if (cut.width > 0 && drawing.choices.recolor) {
      CopyOut(parts[i].drawing.DrawMask(scale / 2), cut, mask, 2, 4);
      CopyOut(parts[i].drawing.DrawLight(scale / 2), cut, light, 2, 1);
    }
    auto parent = std::ranges::find(drawing.choices.parts, part.on, &PartChoices::name);
    out << ";" << part.name << "," << (parent == drawing.choices.parts.end() ? -1 : parent - drawing.choices.parts.begin());
    out << "," << part.joint[0] * scale << "," << (drawing.height - part.joint[1]) * scale;
    int x = parts[i].left + cut.x, y = parts[i].bottom + cut.y;
    for (int number : {x, y, cut.width, cut.height, cut.place.x, cut.place.y, int(part.hidden)}) out << "," << number;
  }
  text = out.str();
}
