#pragma once
#include <vector>

#include "engine/render/world/Camera.h"
#include "engine/render/world/EvenLines.h"

class World;

/// Lets all cameras of the world draw, first those that draw into textures. It also moves particles, trails and camera rigs.
/// There is one at a time, made after the World.
class Cameras : public Owner {
 public:
  explicit Cameras(World& world);
  ~Cameras() override;

  /// The first enabled camera that draws to the screen. With an object it is the first one that draws this object. Null if there
  /// is none.
  Camera* main(const Object* drawn = nullptr) const;
  /// Draws all cameras of the screen into the present target. Without `all` it leaves out those that others will cover.
  void Draw(bool all = false);
  /// Adds everything that these pictures depend on.
  void AddTo(PicturePrint& print);
  /// Draws the cameras that have a texture, if their picture has changed.
  void DrawTextures();
  /// Raised when a camera has drawn the world, so that canvases can be added to its picture.
  Signal<Camera&> drawn;
  /// Raised to ask what else the camera's picture depends on.
  Signal<Camera&, PicturePrint&> looked;

  /// Only for Camera: draws all objects that it sees.
  void DrawWhatIsSeen(Camera& camera, const View& view);
  void AddWhatIsSeen(Camera& camera, const View& view, PicturePrint& print);
  /// A texture for a picture that is used at once. All cameras of the same size share it, as each pixel takes up to 36 bytes.
  /// Pictures that are needed at the same time have different numbers in `use`. Only 0 and 1 have a depth.
  RenderTexture& PictureBefore(IVec2 size, int samples, int use = 0);

 private:
  struct Seen {
    Renderer* renderer;
    bool solid;
    float distance;
  };
  struct Before {
    int samples, use;
    uint64_t frame;  // when it was used last
    std::unique_ptr<RenderTexture> picture;
  };
  void DrawFrame();
  void ChooseDetail(const Camera& camera, const View& view);
  std::vector<Camera*> Awake(bool intoTextures) const;
  std::vector<Seen> InOrder(const Camera& camera, const View& view) const;
  void FindLines(const View& view, float width, const std::vector<Seen>& seen);
  void MoveParticles();
  void MoveRigs();

  World& m_world;
  std::vector<Before> m_before;
  EvenLines m_lines;
};

Cameras& TheCameras();
