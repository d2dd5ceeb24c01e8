#pragma once
#include <memory>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/render/canvas/DrawList.h"

class Camera;
class Canvas;
class CanvasGroup;
class Control;
class Fit;
class Graphic;
class LayoutGroup;
class LayoutItem;
class Mask;
class Raycaster;
class SafeArea;
class WatchesSize;

/// What layout, drawing and pointers need to know of an object on a canvas.
struct CanvasNode {
  Object* object;
  int parent;  // the index of its parent; −1 for the outermost one
  int end;     // the index after the last object below it
  // Its components. Those that are disabled are null, except for the canvas.
  Canvas* canvas = nullptr;
  Raycaster* raycaster = nullptr;
  CanvasGroup* group = nullptr;
  Mask* mask = nullptr;
  Graphic* graphic = nullptr;  // if it has several, the one that is drawn first
  bool hasMoreGraphics = false;
  LayoutGroup* layout = nullptr;
  LayoutItem* item = nullptr;
  Fit* fit = nullptr;
  Control* control = nullptr;
  bool hasFilter = false;  // whether it has a HitFilter
  int layer = 0;           // in CanvasTree::layers
  // Where it is on the screen: CanvasTree::Place() works this out.
  Area area;  // its rectangle in its own space
  Placing placing{1, 0, 0, 1, 0, 0};
  Area clip;  // the part of the screen where masks let it show, in pixels
  float opacity = 1;
  bool grey = false;      // it belongs to a control that isn't interactable
  bool shown = true;      // every canvas above it is enabled
  bool touchable = true;  // no CanvasGroup above it forbids it
  bool reachable = true;  // its canvas has a Raycaster that is enabled
};

/// The smallest area of the screen that holds an object, even a rotated one.
Area PixelsOf(const CanvasNode& node);

/// An outermost canvas and all active objects below it, parents first: later ones are drawn over earlier ones. Objects below a
/// canvas that is off are left out, so that they cost nothing.
class CanvasTree {
 public:
  explicit CanvasTree(Canvas& canvas);

  const Ref<Canvas>& canvas() const { return m_canvas; }
  /// The camera in whose picture it is drawn. Null if it lies over the whole screen.
  const Camera* camera() const;
  /// False while its camera is off, or draws into a texture.
  bool IsOnScreen() const;
  const std::vector<CanvasNode>& nodes() const { return m_nodes; }
  /// Null for an object that isn't active or belongs to another canvas.
  const CanvasNode* Find(const Object& object) const;

  /// Call this when objects or components have come, gone or been switched on or off.
  void MarkTree() { m_treeChanged = m_untold = true, MarkLook(); }
  /// Call this when anything else has changed.
  void MarkLook() { m_changed = m_moved = m_needsLayout = true; }
  /// Makes the list of objects anew if that is necessary.
  void Refresh();
  /// Says how much of the picture is covered at each edge: left, top, right, bottom, in pixels. Objects with a SafeArea make
  /// room.
  void KeepOff(Vec4 covered);
  bool NeedsLayout() const { return m_needsLayout; }
  /// Raises Canvas::treeChanged, lays out groups, and tells whoever WatchesSize. All of this may change objects again, so it is
  /// repeated until nothing changes any more.
  void Layout();
  /// Does the same for this object and all below it.
  void LayoutFrom(const CanvasNode& node);
  /// Works out where everything is on the screen, if anything has moved.
  void Place(IVec2 screen);
  /// Fills the draw lists anew, if anything has changed.
  void Fill(IVec2 screen);

  /// Objects that are drawn one after the other. The first layer is the outermost canvas's. Each inner canvas with an order of
  /// its own has another one.
  struct Layer {
    int order = 0;
    int first = 0, end = 0;  // indices of its nodes
    DrawList list;
  };
  const std::vector<std::unique_ptr<Layer>>& layers() const { return m_layers; }
  /// Adds the objects that a pointer notices at this point, beginning with the uppermost.
  void AddHits(const Layer& layer, Vec2 point, std::vector<Object*>& hits) const;

 private:
  void Add(Object& object, int parent);
  void AddRoles(Component& component, CanvasNode& node);
  void FindLayers();
  void TellTreeChanged();
  void LayoutNodes(int first, int end);
  void PlaceNode(CanvasNode& node, const CanvasNode* parent, const Area& screen) const;
  void Fill(int layer);
  /// Gives the shape of the graphic that is drawn first.
  const Shape* DrawGraphics(const CanvasNode& node, DrawList& list);
  bool IsHit(const CanvasNode& node, Vec2 point) const;

  Ref<Canvas> m_canvas;
  std::vector<CanvasNode> m_nodes;
  std::vector<int> m_layoutNodes;  // the nodes that have a LayoutGroup or a Fit
  struct Watcher {
    int node;
    Ref<Component> component;
    WatchesSize* watcher;
  };
  std::vector<Watcher> m_watchers;
  struct SafeNode {
    int node;
    Ref<SafeArea> area;
    Vec4 covered;  // how much is still covered for objects below, in units
  };
  std::vector<SafeNode> m_safeNodes;
  Vec4 m_keptOff{0, 0, 0, 0};
  std::vector<std::unique_ptr<Layer>> m_layers;
  bool m_treeChanged = true;
  bool m_safeNodesChanged = true;  // since the last KeepOff()
  bool m_inPass = false;           // groups are being laid out: the list of nodes must stay
  bool m_untold = true;            // treeChanged hasn't been raised since
  bool m_needsLayout = true;
  bool m_moved = true;    // since the last Place()
  bool m_changed = true;  // since the last Fill()
  uint32_t m_atlasGeneration = 0;
};
