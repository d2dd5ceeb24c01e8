#pragma once
#include <memory>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/world/Renderer.h"
#include "engine/render/world/View.h"

/// Looks along its object's forward direction and draws what it sees each frame, while it is enabled: to the screen, or
/// into a texture that images show.
class Camera : public Component {
 public:
  float fieldOfView = 45;  // from the lower to the upper edge, in degrees
  float nearest = 0.1f, farthest = 300;
  Colour background{0, 0, 0, 0};
  int drawOrder = 0;   // of those that draw to the screen, larger ones draw over the others
  bool clears = true;  // before it draws; else it draws over what is there
  int samples = 1;     // for each pixel, as far as the display's quality allows: 4 make edges smooth
  float lines = 0;     // around all that is marked for it, as a share of the picture's height; see EvenLines
  /// What it draws; empty: everything.
  std::vector<int> layers;

  /// None: the screen.
  const std::shared_ptr<RenderTexture>& target() const { return m_target; }
  void SetTarget(std::shared_ptr<RenderTexture> target) { m_target = std::move(target); }
  /// Draws its whole picture once more, from _MainTex, as for grey or wavy views. None: as it is.
  void SetOver(Asset<Material> material) { m_over = MaterialSlot(std::move(material)); }

  /// Of its picture.
  IVec2 pixelSize() const;
  /// Pixels from the lower left, and the distance before the camera, which is below 0 for what lies behind.
  Vec3 ToScreen(Vec3 inWorld) const;
  Vec3 ToWorld(Vec3 onScreen) const;
  View LookAt(IVec2 size) const;
  bool Draws(const Object& object) const;

  /// All that its picture is made of.
  void AddTo(PicturePrint& print);
  /// Once and now, also while it is disabled: into its texture, else into what is drawn into now.
  void Render();
  /// Whether nothing is left on the screen of what others drew there before it.
  bool Wipes() const;

 private:
  friend class Cameras;
  int AllowedSamples() const;
  void Draw(IVec2 size);

  std::shared_ptr<RenderTexture> m_target;
  MaterialSlot m_over;
  PicturePrint m_drawn;  // of its texture
  COMPONENT(Camera, Component,
            FIELDS(fieldOfView, nearest, farthest, background, drawOrder, clears, samples, lines, layers) NAMED(m_over, "over"))
};
