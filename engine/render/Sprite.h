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

/// A part of a picture that can turn around its joint. All lengths are in pixels.
struct SpritePart {
  std::string name;
  int parent = -1;   // the index of the part with which it moves
  Vec2 joint{0, 0};  // counted from the whole picture's lower left corner, like `place`
  Vec2 place{0, 0};
  Vec2 size{0, 0};
  IVec2 corner{0, 0};   // where it lies in the texture
  bool hidden = false;  // whether it is invisible at first
};

/// A picture that is a part of a texture. All lengths are in pixels.
struct Sprite {
  std::string name;
  Asset<Texture> texture;
  /// Where its visible part lies in the texture, counted from the lower left.
  IVec2 corner{0, 0};
  IVec2 visible{0, 0};
  /// The size of the whole picture. Transparent margins belong to it, though the texture lacks them.
  Vec2 size{0, 0};
  Margins trimmed;
  /// How wide the edges are that aren't stretched with the picture.
  Margins border;
  /// The point that lies where the object is, from 0 to 1 in each direction.
  Vec2 pivot{0.5f, 0.5f};
  /// How many pixels are a unit of the world. With 100 a pixel is a unit of a canvas.
  float density = 100;
  /// Its parts, the lowest first. Empty if it is a single piece.
  std::vector<SpritePart> parts;
  /// If its colours can be chosen, these say where each colour is, and how light it is there. See Recolour.h.
  Asset<Texture> mask, light;
  int maskMaps = 15;  // which of the four maps the mask has, a bit for each; empty ones are left out

  /// Makes a sprite of a part of a texture.
  static Asset<Sprite> Part(const Asset<Texture>& texture, IVec2 corner, IVec2 size, Vec2 pivot = {0.5f, 0.5f},
                            float density = 100);
  /// Makes a sprite of a whole texture.
  static Asset<Sprite> Of(const Asset<Texture>& texture, Vec2 pivot = {0.5f, 0.5f}, float density = 100);
};
