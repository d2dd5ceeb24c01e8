#pragma once
#include <string>

#include "engine/base/Task.h"
#include "engine/render/SpareTargets.h"
#include "engine/render/Texture.h"

/// A texture that is drawn into. Starts transparent. Needs a window for drawing, not for being made.
class RenderTexture {
 public:
  /// With `samples` above 1 each pixel is drawn from so many, which makes edges smooth.
  explicit RenderTexture(IVec2 size, bool withDepth = false, std::string name = {}, int samples = 1);

  RenderTexture(const RenderTexture&) = delete;
  ~RenderTexture();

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
  SpareTargets::Form DepthForm() const { return {GpuKind::Renderbuffer, size(), m_samples}; }
  void AddDepth();
  void MakeSamples();
  /// Brings the samples together in the texture.
  void Finish();
  Asset<Texture> m_texture;
  bool m_withDepth;
  int m_samples;
  GpuName m_framebuffer;
  GpuName m_depth;
  GpuName m_sampled, m_sampledColour;  // drawn into first, if there are several a pixel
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
  RenderTexture* m_target;
};

/// Whatever is drawn while this lives shares a single pixel of where it goes: only so that shaders, textures and meshes are
/// ready.
class DrawUnseen {
 public:
  DrawUnseen();
  DrawUnseen(const DrawUnseen&) = delete;
  ~DrawUnseen();
};

/// Clears colour, depth and stencil of what is drawn into now.
void ClearTarget(Colour colour);
/// Reads what has been drawn so far into it.
Task<Picture> ReadBackTarget();
