#include "engine/render/RenderTexture.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <cstring>
#include <stdexcept>

#include "engine/base/Waits.h"

RenderTexture::RenderTexture(IVec2 size, bool withDepth, std::string name, int samples)
    : m_texture(Asset<Texture>::Of(std::make_shared<Texture>(size, std::move(name)))),
      m_withDepth(withDepth),
      m_samples(samples) {}

RenderTexture::~RenderTexture() { SpareTargets::Give(DepthForm(), std::move(m_depth)); }

uint32_t RenderTexture::Framebuffer() {
  if (m_framebuffer) return m_samples > 1 ? *m_sampled : *m_framebuffer;
  m_framebuffer = GpuName(GpuKind::Framebuffer);
  uint32_t color = m_texture->OnCard();
  glBindFramebuffer(GL_FRAMEBUFFER, *m_framebuffer);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, color, 0);
  if (m_samples > 1) MakeSamples();
  if (m_withDepth) AddDepth();
  glViewport(0, 0, size().x, size().y);
  ClearTarget({0, 0, 0, 0});
  return m_samples > 1 ? *m_sampled : *m_framebuffer;
}

void RenderTexture::MakeSamples() {
  GLint most = 1;
  glGetIntegerv(GL_MAX_SAMPLES, &most);
  m_samples = std::min(m_samples, most);
  m_sampled = GpuName(GpuKind::Framebuffer);
  m_sampledColour = GpuName(GpuKind::Renderbuffer);
  glBindFramebuffer(GL_FRAMEBUFFER, *m_sampled);
  glBindRenderbuffer(GL_RENDERBUFFER, *m_sampledColour);
  glRenderbufferStorageMultisample(GL_RENDERBUFFER, m_samples, GL_RGBA8, size().x, size().y);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, *m_sampledColour);
}

void RenderTexture::AddDepth() {
  m_depth = SpareTargets::Take(DepthForm());
  if (!m_depth) {
    m_depth = GpuName(GpuKind::Renderbuffer);
    glBindRenderbuffer(GL_RENDERBUFFER, *m_depth);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, m_samples > 1 ? m_samples : 0, GL_DEPTH24_STENCIL8, size().x, size().y);
  }
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, *m_depth);
}

void RenderTexture::Finish() {
  if (m_samples <= 1 || !m_sampled) return;
  glBindFramebuffer(GL_READ_FRAMEBUFFER, *m_sampled);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, *m_framebuffer);
  glDisable(GL_SCISSOR_TEST);
  glBlitFramebuffer(0, 0, size().x, size().y, 0, 0, size().x, size().y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

void RenderTexture::Clear(Colour colour) {
  if (!Gpu::Context()) return;
  DrawInto into(*this);
  ClearTarget(colour);
}

Task<Picture> RenderTexture::ReadBack() {
  if (!Gpu::Context()) return DoneTask(Picture(size().x, size().y));
  DrawInto into(*this);
  Finish();
  glBindFramebuffer(GL_READ_FRAMEBUFFER, *m_framebuffer);
  return ReadBackTarget();
}

void ClearTarget(Colour colour) {
  glDisable(GL_SCISSOR_TEST);
  glColorMask(true, true, true, true);
  glDepthMask(true);
  glStencilMask(0xff);
  glClearColor(colour.r * colour.a, colour.g * colour.a, colour.b * colour.a, colour.a);
  glClearDepthf(1);
  glClearStencil(0);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

DrawInto::Place DrawInto::s_now{0, {0, 0}};

void DrawInto::Use(Place place) {
  s_now = place;
  if (!Gpu::Context()) return;
  glBindFramebuffer(GL_FRAMEBUFFER, place.framebuffer);
  glViewport(0, 0, place.size.x, place.size.y);
}
DrawInto::DrawInto(RenderTexture& target) : m_before(s_now), m_target(&target) {
  Use({Gpu::Context() ? target.Framebuffer() : 0, target.size()});
  target.texture()->MarkDrawn();
}
DrawInto::~DrawInto() {
  if (Gpu::Context()) m_target->Finish();
  Use(m_before);
}
void DrawInto::Window(IVec2 size) { Use({0, size}); }
IVec2 DrawInto::Size() { return s_now.size; }

DrawUnseen::DrawUnseen() { glViewport(0, 0, 1, 1); }
DrawUnseen::~DrawUnseen() { glViewport(0, 0, DrawInto::Size().x, DrawInto::Size().y); }

namespace {
/// Pixels that are being read from the graphics card.
struct Reading {
  IVec2 size;
  GpuName buffer{GpuKind::Buffer};
  GLsync arrived = nullptr;

  explicit Reading(IVec2 s) : size(s) {
    glBindBuffer(GL_PIXEL_PACK_BUFFER, *buffer);
    glBufferData(GL_PIXEL_PACK_BUFFER, Bytes(), nullptr, GL_STREAM_READ);
    glReadPixels(0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    glBindBuffer(GL_PIXEL_PACK_BUFFER, 0);
    arrived = glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0);
  }
  ~Reading() {
    if (buffer) glDeleteSync(arrived);
  }
  GLsizeiptr Bytes() const { return GLsizeiptr(size.x) * size.y * 4; }
  bool IsOver() const { return !buffer || glClientWaitSync(arrived, GL_SYNC_FLUSH_COMMANDS_BIT, 0) != GL_TIMEOUT_EXPIRED; }
  Picture Read() const {
    if (!buffer) throw std::runtime_error("the window was closed while a picture was read back");
    Picture picture(size.x, size.y);
    glBindBuffer(GL_PIXEL_PACK_BUFFER, *buffer);
    if (const void* pixels = glMapBufferRange(GL_PIXEL_PACK_BUFFER, 0, Bytes(), GL_MAP_READ_BIT)) {
      memcpy(picture.pixels.data(), pixels, picture.pixels.size());
      glUnmapBuffer(GL_PIXEL_PACK_BUFFER);
    }
    glBindBuffer(GL_PIXEL_PACK_BUFFER, 0);
    return picture;
  }
};

Task<Picture> Await(std::shared_ptr<Reading> reading) {
  co_await Until([reading] { return reading->IsOver(); });
  Picture picture = reading->Read();
  co_return picture;
}
}  // namespace

Task<Picture> ReadBackTarget() { return Await(std::make_shared<Reading>(DrawInto::Size())); }
