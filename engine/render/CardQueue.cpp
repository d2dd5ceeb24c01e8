/*
 * Keeps one queue of steps that prepare textures and shaders, and works through it from the front
 * in Advance. Textures and materials are held weakly, so whatever is dropped before its turn costs
 * nothing and isn't kept alive by the queue.
 */
#include "engine/render/CardQueue.h"

#include <chrono>
#include <deque>
#include <functional>

#include "engine/assets/Asset.h"
#include "engine/base/Failure.h"
#include "engine/device/Display.h"
#include "engine/render/Material.h"
#include "engine/render/world/Mesh.h"

namespace {
std::deque<std::function<void()>> waiting;

/// Some drivers compile a program only when it is used. So it draws a triangle that has no area.
void DrawNothing(const Material& material, const std::string& defines) {
  static const Mesh point = [] {
    Mesh mesh;
    mesh.corners.resize(3);
    mesh.indices = {0, 1, 2};
    mesh.Changed();
    return mesh;
  }();
  if (material.Use(defines)) point.Draw(0);
}
}  // namespace

void CardQueue::Add(std::function<void()> step) { waiting.push_back(std::move(step)); }

void CardQueue::Add(std::weak_ptr<const Texture> texture) {
  // Making the pixels and uploading them are separate steps, so that they can fall into different
  // frames.
  Add([texture] {
    if (std::shared_ptr<const Texture> living = texture.lock()) living->MakeMemory();
  });
  Add([texture] {
    if (std::shared_ptr<const Texture> living = texture.lock()) living->OnCard();
  });
}

void CardQueue::Add(std::weak_ptr<const Material> material, std::string defines) {
  Add([material, defines = std::move(defines)] {
    if (std::shared_ptr<const Material> living = material.lock()) DrawNothing(*living, defines);
  });
}

void CardQueue::AddTexturesOf(const std::shared_ptr<AssetRecord>& asset) {
  // An asset that isn't ready is passed over together with everything it needs.
  if (!asset || asset->status != AssetStatus::Ready) return;
  if (asset->type == typeid(Texture)) Add(std::weak_ptr<const Texture>(std::static_pointer_cast<Texture>(asset->value)));
  for (const std::shared_ptr<AssetRecord>& need : asset->needs) AddTexturesOf(need);
}

Wait CardQueue::Empty() {
  constexpr int patience = 10;  // frames
  // Without a window there is nothing to upload to, so nobody is kept waiting.
  return Until([] { return waiting.empty() || !Gpu::Context(); }, patience);
}

void CardQueue::Advance() {
  if (!Display().watched) return waiting.clear();
  using Clock = std::chrono::steady_clock;
  constexpr std::chrono::milliseconds enough(4);
  // The time is only checked between steps, so one long step can exceed the 4 ms.
  for (Clock::time_point start = Clock::now(); !waiting.empty() && Clock::now() - start < enough;) {
    // The step leaves the queue before it runs. So one that throws is reported once and not tried
    // again, and a step may add others.
    std::function<void()> step = std::move(waiting.front());
    waiting.pop_front();
    try {
      step();
    } catch (...) {
      ReportFailure(std::current_exception(), "bringing something to the graphics card");
    }
  }
}
