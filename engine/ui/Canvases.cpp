#include "engine/ui/Canvases.h"

#include <algorithm>
#include <optional>
#include <stdexcept>
#include <tuple>
#include <utility>

#include "engine/base/Log.h"
#include "engine/device/Display.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/canvas/Atlas.h"
#include "engine/render/world/Cameras.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/layout/LayoutGroup.h"

namespace {
constexpr int maxRounds = 10;
Canvases* s_canvases = nullptr;

/// Finds the canvases that have no other one above them. Its lists keep their memory, as it is called often.
const std::vector<Canvas*>& OutermostCanvases() {
  static std::vector<Canvas*> all, outermost;
  static std::vector<const Object*> objects;
  all.clear(), outermost.clear(), objects.clear();
  for (Component* component : ClassRegistry::Of(typeid(Canvas)).living())
    if (component && component->object->IsActive()) {
      all.push_back(static_cast<Canvas*>(component));
      objects.push_back(component->object);
    }
  std::ranges::sort(objects);
  for (Canvas* canvas : all) {
    const Object* above = canvas->object->parent();
    while (above && !std::ranges::binary_search(objects, above)) above = above->parent();
    if (!above) outermost.push_back(canvas);
  }
  return outermost;
}
}  // namespace

Canvases& TheCanvases() {
  if (!s_canvases) throw std::logic_error("there are no canvases yet");
  return *s_canvases;
}

Canvases::Canvases(World& world, Input& input) : m_world(world), m_input(input) {
  if (s_canvases) throw std::logic_error("there is one set of canvases at a time");
  s_canvases = this;
  world.At(Phase::Arrivals).Connect(this, [this, &input] {
    if (!input.IsIdle() || input.pointer().touches > 0) m_lastNews = Time().real;
  });
  world.At(Phase::Layout).Connect(this, &Canvases::Layout);
  world.At(Phase::Layout).Connect(this, &Canvases::Rest);
  world.At(Phase::Drawing).Connect(this, &Canvases::DrawFrame);
  TheCameras().drawn.Connect(this, &Canvases::DrawThrough);
  TheCameras().looked.Connect(this, [this](Camera& camera, PicturePrint& print) {
    if (FillFor(camera)) AddTo(print, &camera);
  });
  input.findHits = [this](Vec2 point) { return Hits(point); };
}

Canvases::~Canvases() {
  End();
  s_canvases = nullptr;
}

void Canvases::SetScreen(IVec2 size) {
  if (size == m_screen || size.x <= 0 || size.y <= 0) return;  // a minimised window keeps its picture
  m_screen = size;
  constexpr float tremble = 18;  // in units, more than a millimetre on a phone: so far a finger moves during a tap
  m_input.dragDistance = tremble * std::min(float(size.x) / 1600, float(size.y) / 900);
}

std::shared_ptr<CanvasTree> Canvases::TreeOf(const Object& object) const {
  for (const Object* above = &object; above; above = above->parent())
    for (auto& tree : m_trees)
      if (tree->canvas() && tree->canvas()->object == above) return tree;
  return nullptr;
}

bool Canvases::TakeChanges() {
  m_world.TakeChanged(m_changes);
  if (std::ranges::any_of(m_changes, [](const ChangedObject& changed) { return changed.changes & ChangedTree; }) ||
      std::ranges::any_of(m_trees, [](auto& tree) { return !tree->canvas(); }))
    FindCanvases();
  bool any = false;
  for (const ChangedObject& changed : m_changes) {
    if (!changed.object->rect()) continue;
    if (changed.changes & ChangedLook) changed.object->Each<Graphic>([](Graphic& graphic) { graphic.m_stale = true; });
    if (!(changed.changes & ChangedTree) && IsClosed(*changed.object)) continue;
    std::shared_ptr<CanvasTree> tree = TreeOf(*changed.object);
    if (!tree) continue;
    any = true;
    bool isNews = changed.changes & ChangedTree;
    isNews ? tree->MarkTree() : tree->MarkLook();
    if (isNews) m_lastNews = Time().real;
  }
  for (auto& tree : m_trees) tree->Refresh();
  return any;
}

void Canvases::FindCanvases() {
  const std::vector<Canvas*>& canvases = OutermostCanvases();
  if (!std::ranges::equal(canvases, m_trees, [](Canvas* canvas, auto& tree) { return tree->canvas() == canvas; })) {
    Trees trees;
    for (Canvas* canvas : canvases) {
      auto known = std::ranges::find_if(m_trees, [&](auto& tree) { return tree->canvas() == canvas; });
      trees.push_back(known != m_trees.end() ? *known : std::make_shared<CanvasTree>(*canvas));
    }
    m_trees = std::move(trees);
  }
  m_closed.clear();
  for (Component* canvas : ClassRegistry::Of(typeid(Canvas)).living())
    if (canvas && !canvas->enabled()) m_closed.push_back(canvas->object);
  std::ranges::sort(m_closed);
}

bool Canvases::IsClosed(const Object& object) const {
  if (m_closed.empty()) return false;
  for (const Object* above = object.parent(); above; above = above->parent())
    if (std::ranges::binary_search(m_closed, above)) return true;
  return false;
}

IVec2 Canvases::PictureSize(const CanvasTree& tree) const {
  const RenderTexture* target = tree.camera() ? tree.camera()->target().get() : nullptr;
  return target ? target->size() : m_screen;
}

void Canvases::Cover() {
  for (auto& tree : m_trees) {
    if (!tree->canvas()) continue;
    tree->canvas()->Cover(PictureSize(*tree));
    tree->KeepOff(tree->IsOnScreen() ? Display().covered : Vec4(0));
  }
}

void Canvases::Layout() {
  Atlas::Get().BeginFrame();
  for (int round = 0; round < maxRounds; round++) {
    TakeChanges();
    Cover();
    bool done = true;
    for (size_t i = 0; i < m_trees.size(); i++) {
      std::shared_ptr<CanvasTree> tree = m_trees[i];
      if (!tree->NeedsLayout()) continue;
      tree->Layout();
      done = false;
    }
    if (done) return;
  }
  LogWarning("the layout doesn't come to rest: some group, Fit or OnResize undoes what another does");
}

void Canvases::Rest() {
  constexpr double patience = 3, pause = 0.03;  // seconds
  double now = Time().real;
  bool isCalm = m_frameToRest == Time().frame && now > m_lastNews + patience;
  Display().rests = isCalm && !Display().stale && now < m_lastDue + pause;
  if (!Display().rests) m_lastDue = now;
}

void Canvases::LayoutNow(Object& object) {
  for (int round = 0; round < maxRounds; round++) {
    bool changed = TakeChanges();
    if (round > 0 && !changed) return;
    Cover();
    std::shared_ptr<CanvasTree> tree = TreeOf(object);
    const CanvasNode* node = tree ? tree->Find(object) : nullptr;
    if (!node) return;
    tree->LayoutFrom(*node);
  }
}

const Canvases::Trees& Canvases::UpToDate() {
  TakeChanges();
  Cover();
  for (auto& tree : m_trees) tree->Place(PictureSize(*tree));
  return m_trees;
}

std::vector<Canvases::ShownLayer> Canvases::LayersInOrder() const {
  std::vector<ShownLayer> layers;
  for (auto& tree : m_trees)
    for (auto& layer : tree->layers()) layers.push_back({tree.get(), layer.get()});
  std::ranges::stable_sort(layers, {}, [](const ShownLayer& shown) {
    const Camera* camera = shown.tree->camera();  // its picture lies behind the canvases over the screen
    return std::tuple(!camera, camera ? camera->drawOrder : 0, shown.layer->order);
  });
  return layers;
}

std::vector<Object*> Canvases::Hits(Vec2 point) {
  UpToDate();
  std::vector<Object*> hits;
  std::vector<ShownLayer> layers = LayersInOrder();
  for (auto shown = layers.rbegin(); shown != layers.rend(); ++shown)
    if (shown->tree->IsOnScreen()) shown->tree->AddHits(*shown->layer, point, hits);
  return hits;
}

void Canvases::DrawFrame() {
  for (auto& tree : m_trees) tree->Fill(PictureSize(*tree));
  if (!Gpu::Context() || !Display().IsDue()) return;
  PicturePrint print;
  print.Add(Gpu::Context());
  print.Add(m_screen);
  TheCameras().AddTo(print);
  AddTo(print, nullptr);
  bool isStale = std::exchange(Display().stale, false);
  if (std::exchange(m_drawn, print) == print && !isStale) return;
  m_drawnFrame = Time().frame;
  ClearTarget({0, 0, 0, 1});
  DrawScreen();
}

const Canvas* Canvases::Hiding() const {
  const Canvas* highest = nullptr;
  for (const Component* component : ClassRegistry::Of(typeid(Canvas)).living()) {
    auto* canvas = static_cast<const Canvas*>(component);
    if (!canvas || !canvas->hidesAll || !canvas->IsAwake() || IsClosed(*canvas->object)) continue;
    std::shared_ptr<CanvasTree> tree = TreeOf(*canvas->object);
    if (!tree || tree->camera()) continue;
    if (!highest || highest->drawOrder() < tree->canvas()->drawOrder()) highest = tree->canvas().Get();
  }
  return highest;
}

bool Canvases::AreEmpty() const {
  return std::ranges::all_of(LayersInOrder(), [](const ShownLayer& shown) { return shown.layer->list.batches().empty(); });
}

void Canvases::DrawScreen() {
  const Canvas* hiding = Hiding();
  std::optional<DrawUnseen> unseen;
  if (hiding) unseen.emplace();
  TheCameras().Draw(hiding != nullptr);  // if a canvas hides the cameras' pictures, they are only prepared
  for (const ShownLayer& shown : LayersInOrder()) {
    if (shown.tree->canvas().Get() == hiding) unseen.reset();
    if (shown.tree->canvas() && !shown.tree->camera()) shown.layer->list.Draw(DrawList::OverScreen(PictureSize(*shown.tree)));
  }
}

void Canvases::AddTo(PicturePrint& print, const Camera* camera) const {
  print.Add(Atlas::Get().generation());
  for (const ShownLayer& shown : LayersInOrder())
    if (shown.tree->canvas() && shown.tree->camera() == camera) shown.layer->list.AddTo(print);
}

void Canvases::Draw() {
  for (auto& tree : UpToDate()) tree->Fill(PictureSize(*tree));
  Draw(nullptr);
}

void Canvases::Draw(const Camera* camera) {
  for (const ShownLayer& shown : LayersInOrder())
    if (shown.tree->canvas() && shown.tree->camera() == camera)
      shown.layer->list.Draw(DrawList::OverScreen(PictureSize(*shown.tree)));
}

bool Canvases::FillFor(const Camera& camera) {
  auto isShown = [&](auto& tree) { return tree->camera() == &camera; };
  if (std::ranges::none_of(m_trees, isShown)) return false;
  for (auto& tree : UpToDate())
    if (isShown(tree)) tree->Fill(PictureSize(*tree));
  return true;
}

void Canvases::DrawThrough(Camera& camera) {
  if (FillFor(camera)) Draw(&camera);
}
