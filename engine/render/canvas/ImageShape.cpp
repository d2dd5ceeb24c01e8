/*
 * Turns a picture, or a plain rectangle, into the quads of a Shape. AddImage() first lets
 * FindSource() choose between the atlas and the picture's own texture, then hands over to the
 * helper for the look. The helpers work out places on the canvas together with places from 0 to 1
 * in the picture's visible part, and these become uv only when corners are added. Pictures with
 * borders are handled one axis at a time through Slices.
 */
#include "engine/render/canvas/ImageShape.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/render/canvas/Atlas.h"

namespace {
constexpr int maxTiles = 16000;

/// A picture's visible part, in its texture and on the canvas.
struct ImageSource {
  Vec2 uvLow, uvHigh;
  float page;
  Colour32 colour;
};

/// Adds a quad for a part of it. All places go from 0 to 1 within the visible part.
void AddPart(Shape& shape, const ImageSource& source, Vec2 low, Vec2 high, Vec2 partLow, Vec2 partHigh) {
  Vec2 span = source.uvHigh - source.uvLow;
  shape.AddQuad(low, high, source.uvLow + span * partLow, source.uvLow + span * partHigh, source.page, source.colour);
}

// Sets the shape's texture only if the atlas has no place for the picture. Otherwise it stays
// empty, which stands for the atlas and lets elements share a draw call.
ImageSource FindSource(Shape& shape, const Sprite* sprite, Vec2 shown, Colour colour) {
  Atlas& atlas = Atlas::Get();
  if (!sprite || !sprite->texture) return {atlas.White().low, atlas.White().high, atlas.White().page, colour};
  if (const Atlas::Place* place = atlas.Find(*sprite, shown)) return {place->low, place->high, place->page, colour};
  shape.texture = sprite->texture;
  Vec2 size = sprite->texture->size();
  return {Vec2(sprite->corner) / size, Vec2(sprite->corner + sprite->visible) / size, 0, colour};
}

/// Where the visible part is if the whole picture fills this area.
Area VisibleArea(const Sprite* sprite, const Area& area) {
  // With 64 pixels over 200 units and 4 of them cut off on the left, the visible part starts at
  // 12.5 and is 187.5 wide.
  if (!sprite || sprite->trimmed.IsNone() || sprite->size.x <= 0 || sprite->size.y <= 0) return area;
  Vec2 scale = Vec2(area.width, area.height) / sprite->size;
  const Margins& cut = sprite->trimmed;
  return {area.x + cut.left * scale.x, area.y + cut.bottom * scale.y, area.width - (cut.left + cut.right) * scale.x,
          area.height - (cut.bottom + cut.top) * scale.y};
}

/// The outer and inner edges of a picture with borders, along one axis: in the area, and in the visible part (0 to 1).
struct Slices {
  std::array<float, 4> place;
  std::array<float, 4> part;
};
// `border` and `cut` are in pixels, the lower side first. A picture of 64 pixels with borders of
// 10, 4 pixels cut off at its start and 3 units per pixel, over 200 units, has the places 12, 30,
// 170, 200 and the parts 0, 0.1, 0.83, 1.
Slices Slice(float start, float length, float picture, float visible, Vec2 border, Vec2 cut, float pixelsPerUnit) {
  Vec2 edge = border / pixelsPerUnit, margin = cut / pixelsPerUnit;
  // Borders that need more than the whole length shrink together: 30 and 30 in 40 units become 20
  // and 20, and the margins shrink with them.
  if (float both = edge.x + edge.y; both > length && both > 0) {
    edge *= length / both;
    margin *= length / both;
  }
  auto part = [&](float pixel) { return std::clamp((pixel - cut.x) / visible, 0.f, 1.f); };
  return {{start + margin.x, start + edge.x, start + length - edge.y, start + length - margin.y},
          {0, part(border.x), part(picture - border.y), 1}};
}

/// Keeps only what is between two places.
void Cut(Slices& slices, float from, float to) {
  // Edges beyond the limits move onto them, and their part is interpolated within the piece they
  // land in, so nothing is stretched. Places 4, 10, 190, 200 cut to 0 to 8 become 4, 8, 8, 8; the
  // last two pieces are then empty and AddSliced() skips them.
  const Slices whole = slices;
  for (size_t i = 0; i < 4; i++) {
    float at = slices.place[i] = std::clamp(whole.place[i], from, to);
    size_t piece = 0;
    while (piece < 2 && at > whole.place[piece + 1]) piece++;
    float length = whole.place[piece + 1] - whole.place[piece];
    float way = length > 0 ? std::clamp((at - whole.place[piece]) / length, 0.f, 1.f) : 0;
    slices.part[i] = std::lerp(whole.part[piece], whole.part[piece + 1], way);
  }
}

struct SlicedImage {
  Slices x, y;
  SlicedImage(const Sprite& sprite, const Area& area, float pixelsPerUnit)
      : x(Slice(area.x, area.width, sprite.size.x, float(sprite.visible.x), {sprite.border.left, sprite.border.right},
                {sprite.trimmed.left, sprite.trimmed.right}, pixelsPerUnit)),
        y(Slice(area.y, area.height, sprite.size.y, float(sprite.visible.y), {sprite.border.bottom, sprite.border.top},
                {sprite.trimmed.bottom, sprite.trimmed.top}, pixelsPerUnit)) {}
};

void AddSliced(Shape& shape, const ImageSource& source, const SlicedImage& image, bool fillCentre) {
  const auto& [x, y] = image;
  for (int row = 0; row < 3; row++)
    for (int column = 0; column < 3; column++) {
      if (row == 1 && column == 1 && !fillCentre) continue;
      Vec2 low(x.place[column], y.place[row]), high(x.place[column + 1], y.place[row + 1]);
      if (high.x <= low.x || high.y <= low.y) continue;
      AddPart(shape, source, low, high, {x.part[column], y.part[row]}, {x.part[column + 1], y.part[row + 1]});
    }
}

/// How often the part between two edges is repeated, along one axis.
struct Repeats {
  // The constructor computes each value from earlier ones, so the order of these fields matters.
  float from, length, tile, partFrom, partLength;
  int count;
  // Only the middle piece repeats; borders, and a middle without a tile length, are stretched
  // once. The 0.001 keeps rounding errors from adding a sliver: 2.0005 tiles count as 2, while 300
  // / 128 = 2.34 count as 3, the last one 44 long.
  Repeats(const Slices& slices, int which, float tileLength)
      : from(slices.place[which]),
        length(slices.place[which + 1] - from),
        tile(which == 1 && tileLength > 0 ? tileLength : length),
        partFrom(slices.part[which]),
        partLength(slices.part[which + 1] - partFrom),
        count(length > 0 ? std::max(1, int(std::ceil(length / tile - 0.001f))) : 0) {}
  float Length(int number) const { return std::min(tile, length - float(number) * tile); }
};

void AddTiles(Shape& shape, const ImageSource& source, const Repeats& x, const Repeats& y) {
  for (int row = 0; row < y.count; row++)
    for (int column = 0; column < x.count; column++) {
      Vec2 low(x.from + float(column) * x.tile, y.from + float(row) * y.tile), size(x.Length(column), y.Length(row));
      Vec2 part(x.partFrom, y.partFrom);
      // A shortened tile shows the same share of the picture, so it is cut off and not squeezed.
      AddPart(shape, source, low, low + size, part, part + Vec2(x.partLength * size.x / x.tile, y.partLength * size.y / y.tile));
    }
}

void AddTiled(Shape& shape, const ImageSource& source, const SlicedImage& image, const Sprite& sprite, const ImageLook& look) {
  const Margins& border = sprite.border;
  Vec2 tile = (sprite.size - Vec2(border.left + border.right, border.bottom + border.top)) / look.pixelsPerUnit;
  Repeats x(image.x, 1, tile.x), y(image.y, 1, tile.y);
  if (float tiles = float(x.count) * float(y.count); tiles > maxTiles) {
    LogWarning("{} has {:.0f} tiles; they are enlarged to be at most {}", sprite.name, tiles, maxTiles);
    // Both counts shrink by about the same factor: 1000 by 1000 tiles become 125 by 125, which is
    // 15625. Without the extra 2 percent, rounding up would give 127 by 127, more than 16000.
    tile *= std::sqrt(tiles / maxTiles) * 1.02f;
  }
  for (int row = 0; row < 3; row++)
    for (int column = 0; column < 3; column++)
      if (row != 1 || column != 1 || look.fillCentre)
        AddTiles(shape, source, Repeats(image.x, column, tile.x), Repeats(image.y, row, tile.y));
}

bool IsBar(const ImageLook& look) { return look.fillMethod == FillMethod::Horizontal || look.fillMethod == FillMethod::Vertical; }

void AddSlicedBar(Shape& shape, const ImageSource& source, SlicedImage image, const Area& area, const ImageLook& look) {
  int axis = look.fillMethod == FillMethod::Horizontal ? 0 : 1;
  // The fill is measured over the whole area with its transparent margins, so a small amount can
  // lie within a margin and show nothing.
  float start = area.corner()[axis], length = area.size()[axis], filled = length * look.fillAmount;
  Slices& slices = axis == 0 ? image.x : image.y;
  look.fillOrigin == 0 ? Cut(slices, start, start + filled) : Cut(slices, start + length - filled, start + length);
  AddSliced(shape, source, image, look.fillCentre);
}

void AddBar(Shape& shape, const ImageSource& source, const Area& area, const ImageLook& look) {
  int axis = look.fillMethod == FillMethod::Horizontal ? 0 : 1;
  // Canvas and picture are cut at the same places: a quarter from the far end is 0.75 to 1 in
  // both.
  Vec2 low(0), high(1);
  (look.fillOrigin == 0 ? high : low)[axis] = look.fillOrigin == 0 ? look.fillAmount : 1 - look.fillAmount;
  Vec2 corner(area.x, area.y), size(area.width, area.height);
  AddPart(shape, source, corner + size * low, corner + size * high, low, high);
}

/// A radial fill. It begins in one direction and goes round a centre, quarter by quarter.
struct Sweep {
  Vec2 centre;
  int direction;  // the direction in which it begins: 0 up, 1 right, 2 down, 3 left
  int quarters;
};
Sweep SweepOf(const ImageLook& look) {
  static constexpr Vec2 corners[] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}}, edges[] = {{0.5, 0}, {0, 0.5}, {0.5, 1}, {1, 0.5}};
  int origin = std::clamp(look.fillOrigin, 0, 3);
  bool clockwise = look.fillClockwise;
  if (look.fillMethod == FillMethod::Radial90) return {corners[origin], clockwise ? origin : origin + 1, 1};
  if (look.fillMethod == FillMethod::Radial180) return {edges[origin], clockwise ? origin + 3 : origin + 1, 2};
  return {{0.5, 0.5}, (6 - origin) % 4, 4};
}

void AddRadial(Shape& shape, const ImageSource& source, const Area& area, const ImageLook& look) {
  static constexpr Vec2 directions[] = {{0, 1}, {1, 0}, {0, -1}, {-1, 0}};
  Sweep sweep = SweepOf(look);
  auto reach = [&](int direction) {  // how far it is to the picture's edge
    Vec2 way = directions[direction % 4];
    float distance = way.x + way.y > 0 ? 1 - std::abs(glm::dot(sweep.centre, way)) : std::abs(glm::dot(sweep.centre, way));
    return way * distance;
  };
  // Corners are added one by one because AddQuad() makes only upright rectangles, and these quads
  // can have slanted sides.
  auto add = [&](Vec2 part) {
    Vec2 place = Vec2(area.x, area.y) + Vec2(area.width, area.height) * part;
    shape.corners.push_back({place, source.uvLow + (source.uvHigh - source.uvLow) * part, source.page, source.colour});
  };
  for (int quarter = 0; quarter < sweep.quarters; quarter++) {
    // An amount of 0.6 in four quarters is 2.4: two full ones, 0.4 of the third, and then the end.
    float filled = std::clamp(look.fillAmount * float(sweep.quarters) - float(quarter), 0.f, 1.f);
    if (filled <= 0) return;
    // Three steps forward are one step back modulo 4, without negative numbers.
    int turn = look.fillClockwise ? 1 : 3, start = sweep.direction + quarter * turn;
    Vec2 from = reach(start), to = reach(start + turn);
    float angle = filled * 1.5707963f;
    bool pastCorner = filled > 0.5f;
    // In the first half of a quarter the fill's edge ends on the side that `from` touches, later
    // on the one that `to` touches, so tan() never goes above 1. Angles are stretched with the
    // quarter, so that half of it reaches its corner whatever its proportions.
    Vec2 last = pastCorner ? to + from * std::tan(1.5707963f - angle) : from + to * std::tan(angle);
    add(sweep.centre);
    add(sweep.centre + from);
    // Until the corner is passed the last two places are the same, which makes a triangle.
    add(sweep.centre + (pastCorner ? from + to : last));
    add(sweep.centre + last);
  }
}
}  // namespace

bool IsSliced(const Sprite* sprite, const ImageLook& look) {
  // Tiled pictures don't count, as AddTiled() takes care of their borders itself.
  bool isLine = look.type == ImageType::Sliced || (look.type == ImageType::Filled && IsBar(look));
  return isLine && sprite && !sprite->border.IsNone();
}

void AddImage(Shape& shape, const Sprite* sprite, const Area& area, const ImageLook& look, Colour colour) {
  bool sliced = IsSliced(sprite, look);
  // The area doesn't tell how large the borders or tiles of such pictures appear, so the size is
  // given as 0.
  Vec2 shown = sliced || look.type == ImageType::Tiled ? Vec2(0) : Vec2(area.width, area.height) * look.screenPixels;
  ImageSource source = FindSource(shape, sprite, shown, colour);
  if (sliced && look.type == ImageType::Filled) {
    AddSlicedBar(shape, source, SlicedImage(*sprite, area, look.pixelsPerUnit), area, look);
  } else if (sliced) {
    AddSliced(shape, source, SlicedImage(*sprite, area, look.pixelsPerUnit), look.fillCentre);
  } else if (look.type == ImageType::Tiled && sprite) {
    AddTiled(shape, source, SlicedImage(*sprite, area, look.pixelsPerUnit), *sprite, look);
  } else if (look.type == ImageType::Filled && look.fillAmount < 1) {
    if (look.fillAmount <= 0) return;
    // Radial fills have slanted edges, which would be bent if their corners moved to whole pixels.
    shape.sharpEdges = IsBar(look);
    (IsBar(look) ? AddBar : AddRadial)(shape, source, VisibleArea(sprite, area), look);
  } else {
    Area visible = VisibleArea(sprite, area);
    AddPart(shape, source, {visible.x, visible.y}, {visible.right(), visible.top()}, {0, 0}, {1, 1});
  }
}

Area KeepAspect(const Area& area, Vec2 size, Vec2 pivot) {
  if (size.x <= 0 || size.y <= 0 || area.width <= 0 || area.height <= 0) return area;
  float scale = std::min(area.width / size.x, area.height / size.y);
  Vec2 kept = size * scale;
  return {area.x + (area.width - kept.x) * pivot.x, area.y + (area.height - kept.y) * pivot.y, kept.x, kept.y};
}
