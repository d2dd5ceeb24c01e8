#pragma once
#include <cstdint>
#include <string>

/// The graphics card, as far as the window uses it. Without a window everything works but drawing. Only Context() can be called
/// on other threads.
struct Gpu {
  /// Another number for each window, and 0 without one. What was made on the card for an earlier window is gone.
  static uint32_t Context();
  /// "OpenGL ES 3.2 …, name of the device"; empty without a window.
  static std::string DeviceText();
  /// Whether there is no graphics card, so that the processor draws. Then smooth edges are very slow.
  static bool IsProcessor();

 private:
  friend class Window;
  static void Begin();
  static void End();
};

enum class GpuKind { Texture, Buffer, VertexArray, Framebuffer, Renderbuffer, Program };

/// Owns something on the graphics card. It is also gone when its window is closed.
class GpuName {
 public:
  GpuName() = default;
  /// Needs a window.
  explicit GpuName(GpuKind kind);
  GpuName(GpuName&& other) noexcept { *this = static_cast<GpuName&&>(other); }
  GpuName& operator=(GpuName&& other) noexcept;
  ~GpuName();

  /// Whether it is still there.
  explicit operator bool() const { return m_name != 0 && m_context == Gpu::Context(); }
  uint32_t operator*() const { return m_name; }

 private:
  GpuKind m_kind = GpuKind::Texture;
  uint32_t m_name = 0;
  uint32_t m_context = 0;
};
