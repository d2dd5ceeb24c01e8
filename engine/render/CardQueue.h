#pragma once
#include <functional>
#include <memory>

#include "engine/base/Waits.h"

struct AssetRecord;
class Material;
class Texture;

/// What is loaded and will soon be drawn, on its way to the graphics card: large textures, and the programs of materials. Each
/// frame brings a little of it, so that no frame has to bring all that a new screen shows. Whatever shows before its turn is
/// brought at once.
struct CardQueue {
  /// One that takes a good part of a frame at most.
  static void Add(std::function<void()> step);
  static void Add(std::weak_ptr<const Texture> texture);
  /// `defines`: as it will be drawn.
  static void Add(std::weak_ptr<const Material> material, std::string defines = {});
  /// All textures that this is made of: for what is drawn in the world. Canvases have the atlas.
  static void AddTexturesOf(const std::shared_ptr<AssetRecord>& asset);
  /// Until everything is there, or for a few frames: for what need not show at once.
  static Wait Empty();
  /// At the end of a frame, when its picture is done; needs a window. Goes on until a few milliseconds have passed.
  static void Advance();
};
