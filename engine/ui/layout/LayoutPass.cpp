#include "engine/ui/layout/LayoutPass.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "engine/ui/Graphic.h"

void LayoutPass::Run() {
  auto innerFirst = m_groups | std::views::reverse;
  for (int axis : {0, 1}) {
    for (int group : innerFirst) Measure(m_nodes[size_t(group)], axis);
    for (int group : m_groups) Place(m_nodes[size_t(group)], axis);
  }
  for (int group : m_groups)
    if (LayoutGroup* layout = m_nodes[size_t(group)].layout; layout && layout->m_changed) Remember(*layout);
}

float LayoutPass::ContentSize(const CanvasNode& node, int axis) const {
  if (node.layout) return node.layout->wanted(axis).preferred;
  float size = node.graphic ? node.graphic->PreferredSize(axis, node.object->rect()->width()) : -1;
  return size >= 0 ? size : node.object->rect()->size()[axis];
}

/// The size that an object needs in its group. Without a Fit, a LayoutItem and anchors that stretch it, that is its present size.
LayoutSize LayoutPass::Wanted(const CanvasNode& node, int axis) const {
  const RectValues& values = node.object->rect()->values();
  bool stretches = values.anchorMin[axis] != values.anchorMax[axis];
  float own = stretches ? 0 : values.sizeDelta[axis];
  if (node.fit && (axis == 0 ? node.fit->width : node.fit->height)) own = ContentSize(node, axis);
  LayoutSize wanted{own, own, stretches ? 1.f : 0.f};
  if (const LayoutItem* item = node.item) {
    if (item->grow[axis] > 0) wanted = {0, 0, item->grow[axis]};
    if (item->preferred[axis] >= 0) wanted.min = wanted.preferred = item->preferred[axis];
    if (item->min[axis] >= 0) wanted.min = item->min[axis];
    wanted.preferred = std::max(wanted.preferred, wanted.min);
  }
  return wanted;
}

template <class F> void LayoutPass::EachChild(const CanvasNode& node, F&& visit) const {
  for (int child = int(&node - m_nodes.data()) + 1; child < node.end; child = m_nodes[size_t(child)].end) {
    const CanvasNode& inner = m_nodes[size_t(child)];
    if (!inner.item || !inner.item->ignore) visit(inner);
  }
}

void LayoutPass::Collect(const CanvasNode& node) {
  LayoutGroup& group = *node.layout;
  Vec2 size = node.object->rect()->size();
  group.m_changed = std::exchange(group.m_marked, false) || size != group.m_placedSize;
  group.m_placedSize = size;
  group.m_children.clear();
  EachChild(node, [&](const CanvasNode& child) {
    group.m_children.push_back({child.object->rect(), child.object->key(), child.object->rect()->size(), {}});
  });
}

void LayoutPass::Measure(const CanvasNode& node, int axis) {
  if (!node.layout) return;
  if (axis == 0) Collect(node);
  LayoutGroup& group = *node.layout;
  size_t index = 0;
  bool sameCount = group.m_children.size() == group.m_placed.size();
  group.m_changed |= !sameCount;
  EachChild(node, [&](const CanvasNode& inner) {
    LayoutChild& child = group.m_children[index];
    child.wanted[axis] = Wanted(inner, axis);
    if (!group.m_changed) {
      const LayoutChild& before = group.m_placed[index];
      group.m_changed = child.key != before.key || child.size != before.size || child.wanted[axis] != before.wanted[axis];
    }
    index++;
  });
  if (group.m_changed) group.Measure(axis);
}

void LayoutPass::Place(const CanvasNode& node, int axis) {
  Rect& rect = *node.object->rect();
  if (node.fit && (axis == 0 ? node.fit->width : node.fit->height))
    if (LayoutSize wanted = Wanted(node, axis); wanted.grow == 0) rect.SetSize(axis, wanted.preferred);
  if (!node.layout) return;
  LayoutGroup& group = *node.layout;
  group.m_changed |= rect.size() != group.m_placedSize;
  if (group.m_changed) group.Place(axis);
}

void LayoutPass::Remember(LayoutGroup& group) {
  for (LayoutChild& child : group.m_children) child.size = child.rect->size();
  group.m_placed = group.m_children;
}
