#pragma once
#include <span>

#include "engine/ui/CanvasTree.h"
#include "engine/ui/layout/LayoutGroup.h"

/// Lays out all groups of a canvas. First it asks for the widths that they need, inner groups first, and sets all widths, outer
/// groups first. Then it does the same for heights, which may depend on the widths.
class LayoutPass {
 public:
  /// `groups` are the indices of nodes that have a LayoutGroup or a Fit, parents first.
  LayoutPass(const std::vector<CanvasNode>& nodes, std::span<const int> groups) : m_nodes(nodes), m_groups(groups) {}
  void Run();

 private:
  LayoutSize Wanted(const CanvasNode& node, int axis) const;
  float ContentSize(const CanvasNode& node, int axis) const;
  template <class F> void EachChild(const CanvasNode& node, F&& visit) const;
  void Collect(const CanvasNode& node);
  void Measure(const CanvasNode& node, int axis);
  void Place(const CanvasNode& node, int axis);
  static void Remember(LayoutGroup& group);

  const std::vector<CanvasNode>& m_nodes;
  std::span<const int> m_groups;
};
