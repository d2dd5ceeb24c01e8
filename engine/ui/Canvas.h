#pragma once
#include "engine/base/Signal.h"
#include "engine/objects/Component.h"
#include "engine/objects/Rect.h"
#include "engine/render/world/Camera.h"

/// Pointers notice what a canvas shows only while the Raycaster beside it is enabled.
class Raycaster : public Component {
 public:
  static constexpr bool single = true;
  COMPONENT(Raycaster, Component)
};

/// Shows all below its object, while it and every canvas above it are enabled. Otherwise the objects are only invisible: they
/// still get updates. The outermost canvas covers the screen, and there the world's units are pixels.
class Canvas : public Component {
 public:
  static constexpr bool single = true;
  using Required = Neighbours<Raycaster>;

  /// Canvases with a higher number lie on top. An inner canvas that has a number is drawn as if it were an outermost one.
  int drawOrder() const { return m_order; }
  void SetDrawOrder(int order);
  /// The camera in whose picture it is drawn, over everything else there. Without one it is drawn over the whole screen.
  const Ref<Camera>& camera() const { return m_camera; }
  void SetCamera(Ref<Camera> camera);

  /// Says that nothing behind this canvas can be seen. All that is still drawn, but into a single pixel: that costs next to
  /// nothing, and lets everything be ready when this canvas goes. An inner canvas hides what lies behind its outermost one.
  bool hidesAll = false;

  /// Raised during the layout when objects below have come, gone or been switched on or off.
  Signal<> treeChanged;

  /// Only for Canvases: makes it as large as a picture with so many pixels.
  void Cover(IVec2 picture);

 private:
  int m_order = 0;
  Vec2 m_reference{1600, 900};  // how many units fit on the screen in each direction, at least; with 0,0 a unit is a pixel
  Ref<Camera> m_camera;
  IVec2 m_covered{0, 0};
  void OnCreate() override;
  COMPONENT(Canvas, Component,
            NAMED(m_order, "order") NAMED(m_reference, "reference") NAMED(m_camera, "camera") FIELDS(hidesAll, treeChanged))
};

/// Makes an object and all below it transparent, or lets no pointer notice them.
class CanvasGroup : public Component {
 public:
  static constexpr bool single = true;
  float alpha() const { return m_alpha; }
  void SetAlpha(float alpha);
  /// Whether pointers notice anything here.
  bool touchable() const { return m_touchable; }
  void SetTouchable(bool touchable) { m_touchable = touchable; }

 private:
  float m_alpha = 1;
  bool m_touchable = true;
  COMPONENT(CanvasGroup, Component, NAMED(m_alpha, "alpha") NAMED(m_touchable, "touchable"))
};

/// A component that can let pointers pass through its object, and all below it, to what lies behind.
struct HitFilter {
  virtual bool AcceptsHit(Vec2 point) const = 0;

 protected:
  ~HitFilter() = default;
};

/// A component that is told during the layout when its rectangle has got another size, also when it shows for the first time.
class WatchesSize {
 public:
  virtual void OnResize() = 0;

 protected:
  ~WatchesSize() = default;

 private:
  friend class CanvasTree;
  Vec2 m_knownSize{-1, -1};
};
