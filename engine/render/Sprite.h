#pragma once
#include <string>
#include <vector>

#include "engine/render/Texture.h"

/// Left, bottom, right, top.
struct Margins {
  float left = 0, bottom = 0, right = 0, top = 0;
  bool operator==(const Margins&) const = default;
  bool IsNone() const { return *this == Margins{}; }
};

/// A piece of a picture that moves by itself, around its joint. All lengths in pixels of the picture.
struct SpritePart {
  std::string name;
  int parent = -1;   // that carries it along, by its place in the list
  Vec2 joint{0, 0};  // from the lower left of the whole picture, as is `place`
  Vec2 place{0, 0};
  Vec2 size{0, 0};
  IVec2 corner{0, 0};   // in the texture
  bool hidden = false;  // until somebody shows it
};

/// A picture as objects show it: a rectangle of a texture. All lengths in pixels of the picture.
struct Sprite {
  std::string name;
  Asset<Texture> texture;
  /// Where its visible part lies in the texture, counted from the lower left.
  IVec2 corner{0, 0};
  IVec2 visible{0, 0};
  /// The whole picture, with the transparent margins that were cut off.
  Vec2 size{0, 0};
  Margins trimmed;
  /// Edges that keep their size when the picture is stretched.
  Margins border;
  /// The point (0..1 of `size`) that stands on an object's place.
  Vec2 pivot{0.5f, 0.5f};
  /// Pixels for each unit of the world; 100 pixels for each unit of a canvas.
  float density = 100;
  /// What it is put together from, the lowest first; none for a picture of one piece.
  std::vector<SpritePart> parts;
  /// For a picture in chosen colours: where they go, and the light on top (see Recolour.h).
  Asset<Texture> mask, light;
  int maskMaps = 15;  // which of its four maps the mask holds, by bits: those without a share are left out

  /// A rectangle of a texture, from its lower left corner.
  static Asset<Sprite> Part(const Asset<Texture>& texture, IVec2 corner, IVec2 size, Vec2 pivot = {0.5f, 0.5f},
                            float density = 100);
  /// The whole texture.
  static Asset<Sprite> Of(const Asset<Texture>& texture, Vec2 pivot = {0.5f, 0.5f}, float density = 100);
};
