#include "engine/render/CardQueue.h"

#include <chrono>
#include <deque>
#include <functional>

#include "engine/base/Failure.h"
#include "engine/device/Display.h"
#include "engine/render/Material.h"
#include "engine/render/world/Mesh.h"

namespace {
std::deque<std::function<void()>> waiting;

template <class T> void AddStep(std::weak_ptr<const T> target, void (*bring)(const T&)) {
  CardQueue::Add([target = std::move(target), bring] {
    if (std::shared_ptr<const T> living = target.lock()) bring(*living);
  });
}

/// Some drivers finish a program only when something is drawn with it: a triangle without any area.
void DrawNothing(const Material& material) {
  static const Mesh point = [] {
    Mesh mesh;
    mesh.corners.resize(3);
    mesh.indices = {0, 1, 2};
    mesh.Changed();
    return mesh;
  }();
  if (material.Use()) point.Draw(0);
}
}  // namespace

void CardQueue::Add(std::function<void()> step) {
  if (Gpu::Context()) waiting.push_back(std::move(step));
}
void CardQueue::Add(std::weak_ptr<const Texture> texture) {
  AddStep<Texture>(std::move(texture), [](const Texture& each) { each.OnCard(); });
}
void CardQueue::Add(std::weak_ptr<const Material> material) { AddStep<Material>(std::move(material), DrawNothing); }

void CardQueue::Advance() {
  if (!Display().watched) return waiting.clear();
  using Clock = std::chrono::steady_clock;
  constexpr std::chrono::milliseconds enough(4);
  for (Clock::time_point start = Clock::now(); !waiting.empty() && Clock::now() - start < enough;) {
    std::function<void()> step = std::move(waiting.front());
    waiting.pop_front();
    try {
      step();
    } catch (...) {
      ReportFailure(std::current_exception(), "bringing something to the graphics card");
    }
  }
}
