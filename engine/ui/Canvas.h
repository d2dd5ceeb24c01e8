#pragma once
#include "engine/base/Signal.h"
#include "engine/objects/Component.h"
#include "engine/objects/Rect.h"
#include "engine/render/world/Camera.h"

/// Lets pointers reach what its canvas shows, while it is enabled.
class Raycaster : public Component {
 public:
  static constexpr bool single = true;
  COMPONENT(Raycaster, Component)
};

/// Shows what lies below its object, while it and every canvas above it are enabled. Switched off, its objects still live
/// and update. The outermost one covers the screen, and there the world's units are pixels.
class Canvas : public Component {
 public:
  static constexpr bool single = true;
  using Required = Neighbours<Raycaster>;

  /// Larger ones lie on top. An inner canvas with an order of its own leaves its place and joins the outermost ones.
  int drawOrder() const { return m_order; }
  void SetDrawOrder(int order);
  /// At least so many units fit on the screen in each direction; (0, 0) makes units pixels.
  Vec2 reference() const { return m_reference; }
  /// None: it lies over the whole screen. Else it is a part of that camera's picture, over all that the camera draws.
  const Ref<Camera>& camera() const { return m_camera; }
  void SetCamera(Ref<Camera> camera);

  /// Nothing below it can be seen, so that is drawn into a single pixel: it costs next to nothing, and all that it takes is ready
  /// when this canvas goes. An inner one hides what lies below its outermost one.
  bool hidesAll = false;

  /// In the layout: objects below came, went or were switched.
  Signal<> treeChanged;

  /// For the canvases' own use: covers a picture of that size, in pixels.
  void Cover(IVec2 picture);

 private:
  int m_order = 0;
  Vec2 m_reference{1600, 900};
  Ref<Camera> m_camera;
  IVec2 m_covered{0, 0};
  void OnCreate() override;
  COMPONENT(Canvas, Component,
            NAMED(m_order, "order") NAMED(m_reference, "reference") NAMED(m_camera, "camera") FIELDS(hidesAll, treeChanged))
};

/// Opacity and touch of a whole subtree.
class CanvasGroup : public Component {
 public:
  static constexpr bool single = true;
  float alpha() const { return m_alpha; }
  void SetAlpha(float alpha);
  /// Whether pointers meet anything here.
  bool touchable() const { return m_touchable; }
  void SetTouchable(bool touchable) { m_touchable = touchable; }

 private:
  float m_alpha = 1;
  bool m_touchable = true;
  COMPONENT(CanvasGroup, Component, NAMED(m_alpha, "alpha") NAMED(m_touchable, "touchable"))
};

/// A component that may refuse hits on its object and everything below it; they reach what lies behind.
struct HitFilter {
  virtual bool AcceptsHit(Vec2 point) const = 0;

 protected:
  ~HitFilter() = default;
};

/// A component that wants to know when its rectangle has got another size: in the layout, also after it first shows.
class WatchesSize {
 public:
  virtual void OnResize() = 0;

 protected:
  ~WatchesSize() = default;

 private:
  friend class CanvasTree;
  Vec2 m_knownSize{-1, -1};
};
