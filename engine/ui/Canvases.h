#pragma once
#include <memory>
#include <vector>

#include "engine/base/Time.h"
#include "engine/objects/World.h"
#include "engine/ui/CanvasTree.h"

class Camera;
class Input;

/// All canvases of the world: lays them out and draws them in their phases of the frame, and tells the input what lies
/// below a point. There is one at a time, made after the World, the Input and the Cameras.
class Canvases : public Owner {
 public:
  Canvases(World& world, Input& input);
  ~Canvases() override;

  /// In pixels; the window's size, told before each frame.
  void SetScreen(IVec2 size);
  IVec2 screen() const { return m_screen; }
  /// What pointers meet there, topmost first. As things are now, not as they were last drawn.
  std::vector<Object*> Hits(Vec2 point);
  /// Lays out everything from the object down, at once. Nothing below a canvas that is off, which is laid out when it opens.
  void LayoutNow(Object& tree);
  /// Draws those that lie over the screen into what is drawn into now, as they are now: for pictures of the whole view.
  void Draw();
  using Trees = std::vector<std::shared_ptr<CanvasTree>>;
  /// Whether the screen was drawn anew in this frame: it isn't while all that it shows stays as it is.
  bool HasDrawnScreen() const { return m_drawnFrame == Time().frame; }
  /// Half the pictures will do in this frame if nobody uses the screen, and nothing has come or gone for a while: then all
  /// that moves does so for ever. Not for feasts and battles, which people watch.
  void MayRest() { m_frameToRest = Time().frame; }
  /// Whether there is anything on any canvas.
  bool AreEmpty() const;
  /// The canvas that hides all below it; none if there is no such.
  const Canvas* Hiding() const;
  /// The outermost canvases, with every object in its present place.
  const Trees& UpToDate();

 private:
  struct ShownLayer {
    const CanvasTree* tree;
    const CanvasTree::Layer* layer;
  };
  /// True if anything on a canvas has changed.
  bool TakeChanges();
  void FindCanvases();
  /// Of what the canvas covers.
  IVec2 PictureSize(const CanvasTree& tree) const;
  void Cover();
  void Layout();
  void Rest();
  void DrawFrame();
  void DrawScreen();
  /// Those of a camera, or without one those that lie over the screen.
  void Draw(const Camera* camera);
  /// Brings its canvases up to date; false if it has none.
  bool FillFor(const Camera& camera);
  void DrawThrough(Camera& camera);
  /// All that the canvases of that camera, or without one those over the screen, would show.
  void AddTo(PicturePrint& print, const Camera* camera) const;
  std::shared_ptr<CanvasTree> TreeOf(const Object& object) const;
  std::vector<ShownLayer> LayersInOrder() const;
  /// Below a canvas that is off.
  bool IsClosed(const Object& object) const;

  World& m_world;
  IVec2 m_screen{1280, 720};
  PicturePrint m_drawn;  // of what the screen shows
  uint64_t m_drawnFrame = 0;
  uint64_t m_frameToRest = 0;
  double m_lastNews = 0;  // real time at which somebody used the screen, or something came or went
  double m_lastDue = 0;   // real time of the last frame that didn't rest
  Trees m_trees;
  std::vector<ChangedObject> m_changes;  // of this frame; keeps its memory
  std::vector<const Object*> m_closed;   // those of canvases that are off, by address
};

Canvases& TheCanvases();

inline void LayoutNow(Object& tree) { TheCanvases().LayoutNow(tree); }
/// Lays the tree out and switches its groups off, so that everything keeps its place when children vanish.
void Freeze(Object& tree);
