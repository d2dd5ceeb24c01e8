#include "engine/ui/CanvasTree.h"

#include <algorithm>
#include <glm/gtc/quaternion.hpp>
#include <limits>
#include <unordered_map>
#include <utility>

#include "engine/base/Find.h"
#include "engine/render/canvas/Atlas.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/SafeArea.h"
#include "engine/ui/Shapes.h"
#include "engine/ui/controls/Control.h"
#include "engine/ui/layout/LayoutPass.h"

namespace {
/// What a canvas needs to know of a class. It is found out once for each class, as casting is slow.
struct CanvasRoles {
  bool canvas, raycaster, group, mask, graphic, layout, item, fit, control, filter, watcher, safeArea;

  explicit CanvasRoles(Component& sample)
      : canvas(dynamic_cast<Canvas*>(&sample)),
        raycaster(dynamic_cast<Raycaster*>(&sample)),
        group(dynamic_cast<CanvasGroup*>(&sample)),
        mask(dynamic_cast<Mask*>(&sample)),
        graphic(dynamic_cast<Graphic*>(&sample)),
        layout(dynamic_cast<LayoutGroup*>(&sample)),
        item(dynamic_cast<LayoutItem*>(&sample)),
        fit(dynamic_cast<Fit*>(&sample)),
        control(dynamic_cast<Control*>(&sample)),
        filter(dynamic_cast<HitFilter*>(&sample)),
        watcher(dynamic_cast<WatchesSize*>(&sample)),
        safeArea(dynamic_cast<SafeArea*>(&sample)) {}

  static const CanvasRoles& Of(const ClassInfo& info) {
    static std::unordered_map<const ClassInfo*, CanvasRoles> known;
    auto found = known.find(&info);
    return found != known.end() ? found->second : known.emplace(&info, CanvasRoles(info.Sample())).first->second;
  }
};

Placing Within(const Placing& outer, const Placing& inner) {
  return {Vec2(outer * Vec3(inner[0], 0)), Vec2(outer * Vec3(inner[1], 0)), Vec2(outer * Vec3(inner[2], 1))};
}
}  // namespace

Area PixelsOf(const CanvasNode& node) {
  Vec2 low(std::numeric_limits<float>::max()), high(-low);
  for (Vec2 corner : {Vec2(0, 0), Vec2(1, 0), Vec2(0, 1), Vec2(1, 1)}) {
    Vec2 point = node.placing * Vec3(node.area.corner() + node.area.size() * corner, 1);
    low = glm::min(low, point);
    high = glm::max(high, point);
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

/// Whether an object is so far outside its mask that nothing of it shows. Texts and effects may reach beyond their rectangle.
static bool IsFarOutside(const CanvasNode& node) {
  Area pixels = PixelsOf(node);
  Vec2 reach = glm::max(pixels.size(), Vec2(64));
  Vec2 low = pixels.corner() - reach, high = pixels.corner() + pixels.size() + reach;
  return high.x < node.clip.x || high.y < node.clip.y || low.x > node.clip.right() || low.y > node.clip.top();
}

CanvasTree::CanvasTree(Canvas& canvas) : m_canvas(&canvas) {}

const Camera* CanvasTree::camera() const { return m_canvas ? m_canvas->camera().Get() : nullptr; }
bool CanvasTree::IsOnScreen() const { return !camera() || (camera()->IsAwake() && !camera()->target()); }

const CanvasNode* CanvasTree::Find(const Object& object) const { return FindIn(m_nodes, &object, &CanvasNode::object); }

void CanvasTree::Refresh() {
  if (!m_treeChanged || m_inPass) return;
  m_treeChanged = false;
  m_nodes.clear();
  m_layoutNodes.clear();
  m_watchers.clear();
  m_safeNodes.clear();
  m_safeNodesChanged = true;
  if (m_canvas && m_canvas->object->IsActive()) Add(*m_canvas->object, -1);
  FindLayers();
}

/// Notes on an object's node which part this component plays.
void CanvasTree::AddRoles(Component& component, CanvasNode& node) {
  const CanvasRoles& roles = CanvasRoles::Of(component.classInfo());
  if (roles.canvas) node.canvas = static_cast<Canvas*>(&component);
  if (roles.control) node.control = static_cast<Control*>(&component);
  if (!component.IsAwake()) return;
  if (roles.raycaster) node.raycaster = static_cast<Raycaster*>(&component);
  if (roles.group) node.group = static_cast<CanvasGroup*>(&component);
  if (roles.mask) node.mask = static_cast<Mask*>(&component);
  if (roles.graphic && node.graphic) node.hasMoreGraphics = true;
  if (roles.graphic && !node.graphic) node.graphic = static_cast<Graphic*>(&component);
  if (roles.layout) node.layout = static_cast<LayoutGroup*>(&component);
  if (roles.item) node.item = static_cast<LayoutItem*>(&component);
  if (roles.fit) node.fit = static_cast<Fit*>(&component);
  if (roles.filter) node.hasFilter = true;
  int index = int(m_nodes.size());  // the new node's index
  if (roles.watcher) m_watchers.push_back({index, &component, dynamic_cast<WatchesSize*>(&component)});
  if (roles.safeArea && node.parent >= 0) m_safeNodes.push_back({index, static_cast<SafeArea*>(&component), {}});
}

void CanvasTree::Add(Object& object, int parent) {
  int index = int(m_nodes.size());
  object.NeedRect();
  CanvasNode node{.object = &object, .parent = parent, .end = 0, .area = {}, .clip = {}};
  object.Each<Component>([&](Component& component) { AddRoles(component, node); });
  if (node.layout || node.fit) m_layoutNodes.push_back(index);
  m_nodes.push_back(node);
  bool isClosed = node.canvas && !node.canvas->enabled();
  for (size_t child = 0; child < object.childCount() && !isClosed; child++)
    if (object.Child(child)->IsActive()) Add(*object.Child(child), index);
  m_nodes[size_t(index)].end = int(m_nodes.size());
}

void CanvasTree::FindLayers() {
  size_t count = 0;
  for (int i = 0; i < int(m_nodes.size()); i++) {
    CanvasNode& node = m_nodes[size_t(i)];
    if (i > 0 && !(node.canvas && node.canvas->drawOrder() != 0)) {
      node.layer = m_nodes[size_t(node.parent)].layer;
      continue;
    }
    node.layer = int(count++);
    if (m_layers.size() < count) m_layers.push_back(std::make_unique<Layer>());
    Layer& layer = *m_layers[count - 1];
    layer.order = node.canvas->drawOrder();
    layer.first = i;
    layer.end = node.end;
  }
  m_layers.resize(count);
}

void CanvasTree::KeepOff(Vec4 covered) {
  if (!std::exchange(m_safeNodesChanged, false) && covered == m_keptOff) return;
  m_keptOff = covered;
  float pixelsPerUnit = m_canvas ? m_canvas->object->transform.localScale().x : 1;
  for (auto safe = m_safeNodes.begin(); safe != m_safeNodes.end(); ++safe) {
    safe->covered = covered / pixelsPerUnit;
    for (auto above = m_safeNodes.begin(); above != safe; ++above)  // the innermost one is the last of them
      if (m_nodes[size_t(above->node)].end > safe->node) safe->covered = above->covered;
    if (safe->area) safe->covered = safe->area->KeepOff(safe->covered);
  }
}

void CanvasTree::TellTreeChanged() {
  if (!std::exchange(m_untold, false)) return;
  std::vector<Ref<Canvas>> canvases;
  for (const CanvasNode& node : m_nodes)
    if (node.canvas) canvases.push_back(node.canvas);
  for (Ref<Canvas>& canvas : canvases)
    if (canvas) canvas->treeChanged();
}

void CanvasTree::Layout() {
  m_needsLayout = false;
  TellTreeChanged();
  LayoutNodes(0, int(m_nodes.size()));
}

void CanvasTree::LayoutFrom(const CanvasNode& node) { LayoutNodes(int(&node - m_nodes.data()), node.end); }

void CanvasTree::LayoutNodes(int first, int end) {
  auto from = std::ranges::lower_bound(m_layoutNodes, first), to = std::ranges::lower_bound(m_layoutNodes, end);
  if (m_inPass) return;
  m_inPass = true;
  if (from != to) LayoutPass(m_nodes, {from, to}).Run();
  m_inPass = false;
  for (size_t i = 0; i < m_watchers.size(); i++) {
    Watcher watcher = m_watchers[i];
    if (watcher.node < first || watcher.node >= end || !watcher.component || !watcher.component->IsAwake()) continue;
    Vec2 size = watcher.component->object->rect()->size();
    if (size == watcher.watcher->m_knownSize) continue;
    watcher.watcher->m_knownSize = size;
    watcher.watcher->OnResize();
  }
}

void CanvasTree::Place(IVec2 screen) {
  if (!m_moved) return;
  m_moved = false;
  Area whole{0, 0, float(screen.x), float(screen.y)};
  for (CanvasNode& node : m_nodes) PlaceNode(node, node.parent < 0 ? nullptr : &m_nodes[size_t(node.parent)], whole);
}

void CanvasTree::PlaceNode(CanvasNode& node, const CanvasNode* parent, const Area& screen) const {
  const RectValues& values = node.object->rect()->values();
  Area room = parent ? parent->area : Area{};
  Vec2 size = values.SizeIn(room), corner = -size * values.pivot;
  node.area = {corner.x, corner.y, size.x, size.y};

  Quat turn = node.object->transform.localRotation();
  Vec3 scale = node.object->transform.localScale();
  Placing local({scale.x, 0}, {0, scale.y}, values.PivotIn(room));
  if (turn != Quat(1, 0, 0, 0)) {
    glm::mat3 axes = glm::mat3_cast(turn);
    local[0] = Vec2(axes[0]) * scale.x;
    local[1] = Vec2(axes[1]) * scale.y;
  }
  if (parent)
    node.placing = Within(parent->placing, local);
  else if (Object* above = node.object->parent())
    node.placing = Within(PlacingOf(above->transform.WorldMatrix()), local);
  else
    node.placing = local;

  bool isLayer = !parent || node.layer != parent->layer;
  node.clip = isLayer ? screen : parent->clip;
  if (parent && parent->mask && !isLayer) node.clip = Overlap(node.clip, PixelsOf(*parent));
  node.opacity = (parent ? parent->opacity : 1) * (node.group ? node.group->alpha() : 1);
  node.grey = (parent && parent->grey) || (node.control && node.control->LooksGrey());
  node.shown = (!parent || parent->shown) && (!node.canvas || node.canvas->enabled());
  node.touchable = (!parent || parent->touchable) && (!node.group || node.group->touchable());
  node.reachable = node.canvas ? node.raycaster != nullptr : parent->reachable;
}

void CanvasTree::Fill(IVec2 screen) {
  if (m_atlasGeneration != Atlas::Get().generation()) m_changed = true;
  m_atlasGeneration = Atlas::Get().generation();
  if (!m_changed) return;
  m_changed = false;
  Place(screen);
  for (size_t layer = 0; layer < m_layers.size(); layer++) Fill(int(layer));
}

void CanvasTree::Fill(int layerIndex) {
  struct OpenMask {
    int end;
    bool byShape;
  };
  Layer& layer = *m_layers[size_t(layerIndex)];
  DrawList& list = layer.list;
  static std::vector<OpenMask> masks;  // static only to keep its memory: it is empty between two calls
  auto closeMasks = [&](int next) {
    for (; !masks.empty() && masks.back().end <= next; masks.pop_back()) masks.back().byShape ? list.PopMask() : list.PopClip();
  };
  list.Clear();
  for (int i = layer.first; i < layer.end;) {
    const CanvasNode& node = m_nodes[size_t(i)];
    closeMasks(i);
    if (node.layer != layerIndex || !node.shown || node.opacity <= 0) {
      i = node.end;
      continue;
    }
    const Shape* shape = node.graphic && !IsFarOutside(node) ? DrawGraphics(node, list) : nullptr;
    if (node.mask) {
      bool byShape = node.mask->byShape() && shape;
      byShape ? list.PushMask(*shape, node.placing) : list.PushClip(node.area, node.placing, node.mask->softEdges());
      masks.push_back({node.end, byShape});
    }
    i++;
  }
  closeMasks(layer.end);
}

const Shape* CanvasTree::DrawGraphics(const CanvasNode& node, DrawList& list) {
  bool shows = !node.mask || node.mask->showsGraphic();
  auto draw = [&](Graphic& graphic) {
    const Shape& shape = graphic.ShapeFor(node.area, glm::length(node.placing[1]), node.grey, m_changed);
    if (shows) list.Add(shape, node.placing, node.opacity, graphic.material());
    return &shape;
  };
  const Shape* lowest = draw(*node.graphic);
  if (node.hasMoreGraphics)
    for (Graphic* graphic : node.object->All<Graphic>())
      if (graphic != node.graphic && graphic->IsAwake()) draw(*graphic);
  return lowest;
}

void CanvasTree::AddHits(const Layer& layer, Vec2 point, std::vector<Object*>& hits) const {
  for (int i = layer.end - 1; i >= layer.first; i--) {
    const CanvasNode& node = m_nodes[size_t(i)];
    if (node.graphic && &layer == m_layers[size_t(node.layer)].get() && IsHit(node, point)) hits.push_back(node.object);
  }
}

bool CanvasTree::IsHit(const CanvasNode& node, Vec2 point) const {
  if (!node.object->hit || !node.shown || !node.touchable || !node.reachable || !node.clip.Contains(point)) return false;
  glm::mat2 axes(node.placing[0], node.placing[1]);
  if (glm::determinant(axes) == 0) return false;
  Vec2 local = glm::inverse(axes) * (point - node.placing[2]);
  if (!node.area.Contains(local) || !node.graphic->IsHitAt(local, node.area)) return false;
  for (const CanvasNode* above = &node;; above = &m_nodes[size_t(above->parent)]) {
    if (above->hasFilter)
      for (HitFilter* filter : above->object->All<HitFilter>())
        if (dynamic_cast<Component*>(filter)->IsAwake() && !filter->AcceptsHit(point)) return false;
    if (above->parent < 0) return true;
  }
}
