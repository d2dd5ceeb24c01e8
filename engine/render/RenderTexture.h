#pragma once
#include <string>

#include "engine/base/Task.h"
#include "engine/render/SpareTargets.h"
#include "engine/render/Texture.h"

/// A texture into which cameras and others can draw. At first it is transparent.
class RenderTexture {
 public:
  /// With `samples` above 1 each pixel is drawn from so many, which makes edges smooth.
  explicit RenderTexture(IVec2 size, bool withDepth = false, std::string name = {}, int samples = 1);

  RenderTexture(const RenderTexture&) = delete;
  ~RenderTexture();

  /// The picture for images, materials and sprites. It stays as long as somebody uses it.
  const Asset<Texture>& texture() const { return m_texture; }
  IVec2 size() const { return m_texture->size(); }
  /// Also clears the depth.
  void Clear(Colour colour = {0, 0, 0, 0});
  /// Waits for the pixels, which come after a few frames.
  Task<Picture> ReadBack();

 private:
  friend class DrawInto;
  uint32_t Framebuffer();
  SpareTargets::Form DepthForm() const { return {GpuKind::Renderbuffer, size(), m_samples}; }
  void AddDepth();
  void MakeSamples();
  /// Makes the texture's pixels of their samples.
  void Finish();
  Asset<Texture> m_texture;
  bool m_withDepth;
  int m_samples;
  GpuName m_framebuffer;
  GpuName m_depth;
  GpuName m_sampled, m_sampledColour;  // drawn into first, if there are several a pixel
};

/// As long as this lives, everything is drawn into the texture.
///
///   DrawInto into(*portrait);
class DrawInto {
 public:
  explicit DrawInto(RenderTexture& target);
  DrawInto(const DrawInto&) = delete;
  ~DrawInto();

  /// Begins a frame. Everything that isn't drawn into a texture is drawn into the window.
  static void Window(IVec2 size);
  /// The size of the texture or window into which is drawn now.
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

/// As long as this lives, everything is drawn into a single pixel. This makes shaders, textures and meshes ready without showing
/// them.
class DrawUnseen {
 public:
  DrawUnseen();
  DrawUnseen(const DrawUnseen&) = delete;
  ~DrawUnseen();
};

/// Clears the texture or window into which is drawn now.
void ClearTarget(Colour colour);
/// Waits for the pixels of all that has been drawn there so far.
Task<Picture> ReadBackTarget();
