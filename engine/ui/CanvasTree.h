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

/// An active object on a canvas that is on, as layout, drawing and touches see it.
struct CanvasNode {
  Object* object;
  int parent;  // −1 for the outermost
  int end;     // one past the last one below it
  // Its components, as far as they are enabled; a canvas in any case.
  Canvas* canvas = nullptr;
  Raycaster* raycaster = nullptr;
  CanvasGroup* group = nullptr;
  Mask* mask = nullptr;
  Graphic* graphic = nullptr;  // the lowest one
  bool hasMoreGraphics = false;
  LayoutGroup* layout = nullptr;
  LayoutItem* item = nullptr;
  Fit* fit = nullptr;
  Control* control = nullptr;
  bool hasFilter = false;  // HitFilter
  int layer = 0;           // in CanvasTree::layers
  // Where it is; see CanvasTree::Place.
  Area area;  // around its own pivot
  Placing placing{1, 0, 0, 1, 0, 0};
  Area clip;  // what masks leave of the screen here, in pixels
  float opacity = 1;
  bool grey = false;      // belongs to a control that is not interactable
  bool shown = true;      // every canvas above is on
  bool touchable = true;  // as far as groups above say
  bool reachable = true;  // its canvas's raycaster is on
};

/// The upright rectangle of the screen that an object takes.
Area PixelsOf(const CanvasNode& node);

/// An outermost canvas with everything active below it, parents first; the later an object stands here, the further on top it
/// lies. What lies below a canvas that is off isn't here, so that it costs nothing.
class CanvasTree {
 public:
  explicit CanvasTree(Canvas& canvas);

  const Ref<Canvas>& canvas() const { return m_canvas; }
  /// The one that it shows through; none if it lies over the screen.
  const Camera* camera() const;
  /// Not while its camera is off or draws into a texture.
  bool IsOnScreen() const;
  const std::vector<CanvasNode>& nodes() const { return m_nodes; }
  /// None for an object that isn't active here.
  const CanvasNode* Find(const Object& object) const;

  /// Objects or components came, went or were switched.
  void MarkTree() { m_treeChanged = m_untold = true, MarkLook(); }
  /// Anything else has changed.
  void MarkLook() { m_changed = m_moved = m_needsLayout = true; }
  /// Brings the list of objects up to date.
  void Refresh();
  /// Keeps what has a SafeArea off that part of the picture: from each edge (left, top, right, bottom), in pixels.
  void KeepOff(Vec4 covered);
  bool NeedsLayout() const { return m_needsLayout; }
  /// Tells whoever watches the tree, then lays out groups, then tells whoever watches its size. All of them may change
  /// rectangles and objects, so it is repeated until nothing changes any more.
  void Layout();
  /// Only the object with that node and what is below it.
  void LayoutFrom(const CanvasNode& node);
  /// Works out where everything is, if anything has moved. Masks never show more than the screen.
  void Place(IVec2 screen);
  /// Fills the draw lists, if anything has changed.
  void Fill(IVec2 screen);

  /// What is drawn together. The first belongs to the outermost canvas, others to inner ones with an order of their own.
  struct Layer {
    int order = 0;
    int first = 0, end = 0;  // nodes
    DrawList list;
  };
  const std::vector<std::unique_ptr<Layer>>& layers() const { return m_layers; }
  /// Adds what a pointer meets there, topmost first.
  void AddHits(const Layer& layer, Vec2 point, std::vector<Object*>& hits) const;

 private:
  void Add(Object& object, int parent);
  void AddRoles(Component& component, CanvasNode& node);
  void FindLayers();
  void TellTreeChanged();
  void LayoutNodes(int first, int end);
  void PlaceNode(CanvasNode& node, const CanvasNode* parent, const Area& screen) const;
  void Fill(int layer);
  /// Gives the shape of the lowest graphic.
  const Shape* DrawGraphics(const CanvasNode& node, DrawList& list);
  bool IsHit(const CanvasNode& node, Vec2 point) const;

  Ref<Canvas> m_canvas;
  std::vector<CanvasNode> m_nodes;
  std::vector<int> m_layoutNodes;  // those with a group or a Fit
  struct Watcher {
    int node;
    Ref<Component> component;
    WatchesSize* watcher;
  };
  std::vector<Watcher> m_watchers;
  struct SafeNode {
    int node;
    Ref<SafeArea> area;
    Vec4 covered;  // what it leaves to those below, in units
  };
  std::vector<SafeNode> m_safeNodes;
  Vec4 m_keptOff{0, 0, 0, 0};
  std::vector<std::unique_ptr<Layer>> m_layers;
  bool m_treeChanged = true;
  bool m_safeNodesChanged = true;  // since they were last kept off anything
  bool m_inPass = false;           // groups are at work on the nodes
  bool m_untold = true;            // nobody has been told of that change
  bool m_needsLayout = true;
  bool m_moved = true;    // since it was last placed
  bool m_changed = true;  // since it was last drawn
  uint32_t m_atlasGeneration = 0;
};
