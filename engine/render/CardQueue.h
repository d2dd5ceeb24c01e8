#pragma once
#include <functional>
#include <memory>

#include "engine/base/Waits.h"

struct AssetRecord;
class Material;
class Texture;

/// Uploads large textures and shaders to the graphics card before they are needed, a few in each frame. Otherwise the first frame
/// of a new screen would take very long. What is drawn before its turn is uploaded then.
struct CardQueue {
  /// Adds a step of the work. It must take less time than a frame.
  static void Add(std::function<void()> step);
  static void Add(std::weak_ptr<const Texture> texture);
  /// Adds a material's shader. `defines` are the #ifdefs with which it will be drawn.
  static void Add(std::weak_ptr<const Material> material, std::string defines = {});
  /// Adds all textures that an asset uses. What canvases draw needn't be added, as it is copied into the Atlas.
  static void AddTexturesOf(const std::shared_ptr<AssetRecord>& asset);
  /// Waits until everything is uploaded, but only for a few frames.
  static Wait Empty();
  /// Call this at the end of a frame. It works for a few milliseconds. It needs a window.
  static void Advance();
};
