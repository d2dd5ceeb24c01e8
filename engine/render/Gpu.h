#pragma once
#include <cstdint>
#include <string>

/// The one window's drawing context. Without a window everything can still be built, measured and laid out;
/// only nothing is drawn. Main thread only, but for Context().
struct Gpu {
  /// Raised by 1 with each new window: what was made for an older one is gone. 0: no window now.
  static uint32_t Context();
  /// "OpenGL ES 3.2 …, name of the device"; empty without a window.
  static std::string DeviceText();
  /// There is no graphics card: the processor draws, and each sample of a pixel costs it as much as the first.
  static bool IsProcessor();

 private:
  friend class Window;
  static void Begin();
  static void End();
};

enum class GpuKind { Texture, Buffer, VertexArray, Framebuffer, Renderbuffer, Program };

/// Something that lives on the graphics card. It ends with this, or with the window that it was made for.
class GpuName {
 public:
  GpuName() = default;
  /// Needs a window.
  explicit GpuName(GpuKind kind);
  GpuName(GpuName&& other) noexcept { *this = static_cast<GpuName&&>(other); }
  GpuName& operator=(GpuName&& other) noexcept;
  ~GpuName();

  /// Still there, made for the present window.
  explicit operator bool() const { return m_name != 0 && m_context == Gpu::Context(); }
  uint32_t operator*() const { return m_name; }

 private:
  GpuKind m_kind = GpuKind::Texture;
  uint32_t m_name = 0;
  uint32_t m_context = 0;
};
