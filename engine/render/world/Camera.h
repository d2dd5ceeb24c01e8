#pragma once
#include <memory>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/world/Renderer.h"
#include "engine/render/world/View.h"

/// Draws what can be seen from its object in its forward direction, to the screen or into a texture. It does so in each frame
/// while it is enabled.
class Camera : public Component {
 public:
  float fieldOfView = 45;  // the angle between the lower and the upper edge, in degrees
  float nearest = 0.1f, farthest = 300;
  Colour background{0, 0, 0, 0};
  int drawOrder = 0;     // cameras with a higher number draw over others on the screen
  bool clears = true;    // whether it removes the earlier picture first
  int samples = 1;       // how often each pixel is drawn: with 4 edges are smooth; a low display quality may forbid it
  float lines = 0.021f;  // how wide the lines of trainers are, in units of the world; 0 for none; see EvenLines
  /// Which layers it draws. Empty for all.
  std::vector<int> layers;

  /// The texture into which it draws. Null for the screen.
  const std::shared_ptr<RenderTexture>& target() const { return m_target; }
  void SetTarget(std::shared_ptr<RenderTexture> target) { m_target = std::move(target); }
  /// Draws the finished picture again with this material, for example to make it grey. The picture is its _MainTex. An empty one
  /// ends this.
  void SetOver(Asset<Material> material) { m_over = MaterialSlot(std::move(material)); }

  /// The size of its picture in pixels.
  IVec2 pixelSize() const;
  /// Where a point of the world is on the screen, in pixels from the lower left. z is its distance from the camera, negative
  /// behind it.
  Vec3 ToScreen(Vec3 inWorld) const;
  Vec3 ToWorld(Vec3 onScreen) const;
  View LookAt(IVec2 size) const;
  bool Draws(const Object& object) const;

  /// Adds everything that its picture depends on.
  void AddTo(PicturePrint& print);
  /// Draws at once, even if it is disabled: into its texture, or else into the present target.
  void Render();
  /// Whether it covers all that others have drawn to the screen before it.
  bool Wipes() const;

 private:
  friend class Cameras;
  int AllowedSamples() const;
  void Draw(IVec2 size);

  std::shared_ptr<RenderTexture> m_target;
  MaterialSlot m_over;
  PicturePrint m_drawn;  // of the picture in its texture
  COMPONENT(Camera, Component,
            FIELDS(fieldOfView, nearest, farthest, background, drawOrder, clears, samples, lines, layers) NAMED(m_over, "over"))
};
