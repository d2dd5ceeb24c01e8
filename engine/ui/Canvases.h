#pragma once
#include <memory>
#include <vector>

#include "engine/base/Time.h"
#include "engine/objects/World.h"
#include "engine/ui/CanvasTree.h"

class Camera;
class Input;

/// Lays out and draws all canvases of the world, and tells the Input which objects lie at a point. There is one at a time. It
/// must be made after the World, the Input and the Cameras.
class Canvases : public Owner {
 public:
  Canvases(World& world, Input& input);
  ~Canvases() override;

  /// Call this before each frame with the window's size in pixels.
  void SetScreen(IVec2 size);
  IVec2 screen() const { return m_screen; }
  /// The objects that a pointer notices at this point, beginning with the uppermost. All changes since the last frame count.
  std::vector<Object*> Hits(Vec2 point);
  /// Lays out this object and all below it at once. What lies below a canvas that is off is laid out when the canvas goes on.
  void LayoutNow(Object& tree);
  /// Draws the canvases over the screen into the present target, for pictures of all that shows.
  void Draw();
  using Trees = std::vector<std::shared_ptr<CanvasTree>>;
  /// Whether this frame has drawn the screen. It doesn't if the picture would be the same as the last one.
  bool HasDrawnScreen() const { return m_drawnFrame == Time().frame; }
  /// Half the pictures will do in this frame if nobody uses the screen, and nothing has come or gone for a while: then all
  /// that moves does so for ever. Not for feasts and battles, which people watch.
  void MayRest() { m_frameToRest = Time().frame; }
  /// Whether there is anything on any canvas.
  bool AreEmpty() const;
  /// The canvas that hides everything behind it, if there is one now.
  const Canvas* Hiding() const;
  /// The outermost canvases, after all changes have been laid out.
  const Trees& UpToDate();

 private:
  struct ShownLayer {
    const CanvasTree* tree;
    const CanvasTree::Layer* layer;
  };
  /// True if anything on a canvas has changed.
  bool TakeChanges();
  void FindCanvases();
  /// The size of the picture that the canvas covers: the screen's, or its camera's.
  IVec2 PictureSize(const CanvasTree& tree) const;
  void Cover();
  void Layout();
  void Rest();
  void DrawFrame();
  void DrawScreen();
  /// Draws the canvases of this camera, or without one those over the screen.
  void Draw(const Camera* camera);
  /// Prepares the canvases of this camera for drawing. False if it has none.
  bool FillFor(const Camera& camera);
  void DrawThrough(Camera& camera);
  /// Adds all that the canvases of this camera would show, or without one those over the screen.
  void AddTo(PicturePrint& print, const Camera* camera) const;
  std::shared_ptr<CanvasTree> TreeOf(const Object& object) const;
  std::vector<ShownLayer> LayersInOrder() const;
  /// Whether the object lies below a canvas that is off.
  bool IsClosed(const Object& object) const;

  World& m_world;
  Input& m_input;
  IVec2 m_screen{1280, 720};
  PicturePrint m_drawn;  // the print of the picture that the screen shows
  uint64_t m_drawnFrame = 0;
  uint64_t m_frameToRest = 0;
  double m_lastNews = 0;  // real time at which somebody used the screen, or something came or went
  double m_lastDue = 0;   // real time of the last frame that didn't rest
  Trees m_trees;
  std::vector<ChangedObject> m_changes;  // a member only to keep its memory
  std::vector<const Object*> m_closed;   // the objects of canvases that are off, sorted by address
};

Canvases& TheCanvases();

inline void LayoutNow(Object& tree) { TheCanvases().LayoutNow(tree); }
