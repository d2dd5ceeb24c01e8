#pragma once
#include <string>

#include "engine/base/Task.h"
#include "engine/render/Texture.h"

/// A texture that is drawn into. Starts transparent. Needs a window for drawing, not for being made.
class RenderTexture {
 public:
  explicit RenderTexture(IVec2 size, bool withDepth = false, std::string name = {});

  /// What was drawn: for images, materials and sprites. They keep it alive.
  const Asset<Texture>& texture() const { return m_texture; }
  IVec2 size() const { return m_texture->size(); }
  /// Also clears the depth.
  void Clear(Colour colour = {0, 0, 0, 0});
  /// The drawn pixels, without holding up the frame: a few frames later.
  Task<Picture> ReadBack();

 private:
  friend class DrawInto;
  uint32_t Framebuffer();
  Asset<Texture> m_texture;
  bool m_withDepth;
  GpuName m_framebuffer;
  GpuName m_depth;
};

/// Everything drawn while this lives goes into the texture; afterwards to where it went before.
///
///   DrawInto into(*portrait);
class DrawInto {
 public:
  explicit DrawInto(RenderTexture& target);
  DrawInto(const DrawInto&) = delete;
  ~DrawInto();

  /// Begins a frame of the window: whatever isn't drawn into a texture goes there.
  static void Window(IVec2 size);
  /// The size of what is drawn into now.
  static IVec2 Size();

 private:
  struct Place {
    uint32_t framebuffer;
    IVec2 size;
  };
  static void Use(Place place);
  static Place s_now;
  Place m_before;
};

/// Clears colour, depth and stencil of what is drawn into now.
void ClearTarget(Colour colour);
/// Reads what has been drawn so far into it.
Task<Picture> ReadBackTarget();
