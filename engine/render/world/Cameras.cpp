#include "engine/render/world/Cameras.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <limits>
#include <stdexcept>

#include "engine/base/Time.h"
#include "engine/device/Display.h"
#include "engine/objects/World.h"
#include "engine/render/world/CameraRig.h"
#include "engine/render/world/DetailLevels.h"
#include "engine/render/world/Particles.h"
#include "engine/render/world/Trail.h"
#include "engine/render/world/WorldShader.h"

namespace {
Cameras* s_cameras = nullptr;

template <class T, class F> void EachAwake(F&& visit) {
  for (Component* component : ClassRegistry::Of(typeid(T)).living())
    if (component && component->IsAwake()) visit(static_cast<T&>(*component));
}
}  // namespace

Cameras& TheCameras() {
  if (!s_cameras) throw std::logic_error("there are no cameras yet");
  return *s_cameras;
}

Cameras::Cameras(World& world) : m_world(world) {
  if (s_cameras) throw std::logic_error("there is one set of cameras at a time");
  s_cameras = this;
  RegisterWorldView();
  world.At(Phase::Particles).Connect(this, &Cameras::MoveParticles);
  world.At(Phase::LateUpdates).Connect(this, &Cameras::MoveRigs);
  world.At(Phase::Drawing).Connect(this, &Cameras::DrawFrame);
}

Cameras::~Cameras() {
  End();
  s_cameras = nullptr;
}

void Cameras::MoveParticles() {
  EachAwake<Particles>([](Particles& particles) { particles.Step(particles.unscaled ? Time().realDelta : Time().delta); });
}

void Cameras::MoveRigs() {
  EachAwake<Trail>([](Trail& trail) { trail.Step(Time().delta); });
  EachAwake<CameraGroup>([](CameraGroup& group) { group.Place(); });
  EachAwake<CameraRig>([](CameraRig& rig) { rig.Step(Time().delta); });
}

std::vector<Camera*> Cameras::Awake(bool intoTextures) const {
  std::vector<Camera*> awake;
  EachAwake<Camera>([&](Camera& camera) {
    if (bool(camera.target()) == intoTextures) awake.push_back(&camera);
  });
  std::ranges::stable_sort(awake, {}, &Camera::drawOrder);
  return awake;
}

Camera* Cameras::main(const Object* drawn) const {
  Camera* first = nullptr;
  EachAwake<Camera>([&](Camera& camera) {
    if (!camera.target() && (!drawn || camera.Draws(*drawn)) && (!first || camera.drawOrder < first->drawOrder)) first = &camera;
  });
  return first;
}

void Cameras::DrawTextures() {
  for (Camera* camera : Awake(true)) {
    PicturePrint print;
    print.Add(Gpu::Context());
    print.Add(camera->target().get());
    camera->AddTo(print);
    if (std::exchange(camera->m_drawn, print) != print) camera->Render();
  }
}

void Cameras::DrawFrame() {
  if (!Gpu::Context() || !Display().IsDue()) return;
  DrawTextures();
  constexpr uint64_t spare = 20;  // frames for which an unused picture is kept, as a moving figure needs several sizes
  std::erase_if(m_before, [](const Before& before) { return before.frame + spare < Time().frame; });
}

RenderTexture& Cameras::PictureBefore(IVec2 size, int samples, int use) {
  auto known = std::ranges::find_if(m_before, [&](const Before& before) {
    return before.samples == samples && before.use == use && before.picture->size() == size;
  });
  if (known == m_before.end()) {
    auto picture = std::make_unique<RenderTexture>(size, use < 2, "picture of a camera", samples);
    known = m_before.insert(known, {samples, use, 0, std::move(picture)});
  }
  known->frame = Time().frame;
  return *known->picture;
}

void Cameras::AddTo(PicturePrint& print) {
  for (Camera* camera : Awake(false)) camera->AddTo(print);
}

void Cameras::Draw(bool all) {
  std::vector<Camera*> awake = Awake(false);
  auto wiping = std::find_if(awake.rbegin(), awake.rend(), [](const Camera* camera) { return camera->Wipes(); });
  auto first = all || wiping == awake.rend() ? awake.begin() : wiping.base() - 1;
  for (auto camera = first; camera != awake.end(); ++camera) (*camera)->Render();
}

/// Solid things come first, the nearest one at the beginning, as it hides others. Transparent things follow, the farthest one
/// first.
std::vector<Cameras::Seen> Cameras::InOrder(const Camera& camera, const View& view) const {
  std::vector<Seen> seen;
  EachLiving<Renderer>([&](Component& component) {
    if (!component.IsAwake() || !camera.Draws(*component.object)) return;
    Renderer& renderer = *dynamic_cast<Renderer*>(&component);
    Box box = renderer.bounds();
    if (view.Sees(box)) seen.push_back({&renderer, renderer.IsSolid(), view.DistanceTo(box.centre())});
  });
  std::ranges::stable_sort(seen, [](const Seen& a, const Seen& b) {
    if (a.solid != b.solid) return a.solid;
    if (a.solid) return a.distance < b.distance;
    return a.renderer->drawOrder != b.renderer->drawOrder ? a.renderer->drawOrder < b.renderer->drawOrder
                                                          : a.distance > b.distance;
  });
  return seen;
}

void Cameras::ChooseDetail(const Camera& camera, const View& view) {
  for (DetailLevels* levels : m_world.All<DetailLevels>())  // in a list of its own, as switching objects on may add others
    if (levels->IsAwake()) levels->Choose(view, camera.fieldOfView);
}

void Cameras::AddWhatIsSeen(Camera& camera, const View& view, PicturePrint& print) {
  ChooseDetail(camera, view);
  for (const Seen& seen : InOrder(camera, view)) seen.renderer->AddTo(print);
  looked(camera, print);
}

void Cameras::FindLines(const View& view, float width, const std::vector<Seen>& seen) {
  for (const Seen& one : seen) {
    if (!one.solid || !one.renderer->HasMarks()) continue;
    m_lines.Find(view, one.renderer->bounds(), width * one.renderer->object->transform.scale().y, [&] {
      glFrontFace(GL_CW);
      one.renderer->Draw(view);
      glBindVertexArray(0);
      glFrontFace(GL_CCW);
    });
  }
}

void Cameras::DrawWhatIsSeen(Camera& camera, const View& view) {
  ChooseDetail(camera, view);
  UseView(view);
  std::vector<Seen> all = InOrder(camera, view);
  if (camera.lines > 0) FindLines(view, camera.lines, all);
  if (camera.clears) ClearTarget(camera.background);
  glFrontFace(GL_CW);  // the front of a triangle has its corners clockwise
  for (const Seen& seen : all) {
    if (!seen.solid && seen.renderer->drawOrder >= 0) m_lines.Draw(seen.distance);
    seen.renderer->Draw(view);
  }
  m_lines.Draw(std::numeric_limits<float>::lowest());
  glBindVertexArray(0);
  glFrontFace(GL_CCW);
  drawn(camera);
}
