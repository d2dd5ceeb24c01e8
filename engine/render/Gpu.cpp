/*
 * Numbers the graphics contexts and ties every OpenGL name to the one in which it was made. Window
 * calls Begin and End; in between, Context returns a number that differs from those before. A
 * GpuName remembers this number, and so it knows when its name has gone with its window.
 */
#include "engine/render/Gpu.h"

#include <GLES3/gl3.h>
#include <atomic>
#include <utility>

namespace {
std::atomic<uint32_t> contextNow = 0;
uint32_t lastContext = 0;
}  // namespace

uint32_t Gpu::Context() { return contextNow; }
void Gpu::Begin() { contextNow = ++lastContext; }
void Gpu::End() { contextNow = 0; }

std::string Gpu::DeviceText() {
  // Without a context glGetString returns null, from which no string can be made.
  if (!contextNow) return {};
  auto text = [](GLenum name) { return std::string(reinterpret_cast<const char*>(glGetString(name))); };
  return text(GL_VERSION) + ", " + text(GL_RENDERER);
}

bool Gpu::IsProcessor() {
  std::string device = DeviceText();
  auto isNamed = [&](const char* name) { return device.find(name) != device.npos; };
  return isNamed("llvmpipe") || isNamed("softpipe") || isNamed("SwiftShader");
}

GpuName::GpuName(GpuKind kind) : m_kind(kind), m_context(contextNow) {
  switch (kind) {
    case GpuKind::Texture: glGenTextures(1, &m_name); break;
    case GpuKind::Buffer: glGenBuffers(1, &m_name); break;
    case GpuKind::VertexArray: glGenVertexArrays(1, &m_name); break;
    case GpuKind::Framebuffer: glGenFramebuffers(1, &m_name); break;
    case GpuKind::Renderbuffer: glGenRenderbuffers(1, &m_name); break;
    case GpuKind::Program: m_name = glCreateProgram(); break;
  }
}

// Swaps instead of deleting, so what this one owned is deleted when the other is destroyed.
GpuName& GpuName::operator=(GpuName&& other) noexcept {
  std::swap(m_kind, other.m_kind);
  std::swap(m_name, other.m_name);
  std::swap(m_context, other.m_context);
  return *this;
}

GpuName::~GpuName() {
  // A name from an earlier context must not be deleted: the same number may now belong to
  // something in the new one.
  if (!*this) return;
  switch (m_kind) {
    case GpuKind::Texture: glDeleteTextures(1, &m_name); break;
    case GpuKind::Buffer: glDeleteBuffers(1, &m_name); break;
    case GpuKind::VertexArray: glDeleteVertexArrays(1, &m_name); break;
    case GpuKind::Framebuffer: glDeleteFramebuffers(1, &m_name); break;
    case GpuKind::Renderbuffer: glDeleteRenderbuffers(1, &m_name); break;
    case GpuKind::Program: glDeleteProgram(m_name); break;
  }
}
