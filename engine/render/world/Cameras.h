#pragma once
#include <vector>

#include "engine/render/world/Camera.h"
#include "engine/render/world/EvenLines.h"

class World;

/// All cameras of the world: draws them in their phase of the frame, first those into textures. Also moves what the world
/// moves by itself: particles, trails, camera rigs. There is one at a time, made beside the World.
class Cameras : public Owner {
 public:
  explicit Cameras(World& world);
  ~Cameras() override;

  /// The first enabled one that draws to the screen, and that object, if one is given; none if there is none.
  Camera* main(const Object* drawn = nullptr) const;
  /// All that draw to the screen, into what is drawn into now; without `all` only those of whom something is left to see.
  void Draw(bool all = false);
  /// All that they would show there.
  void AddTo(PicturePrint& print);
  /// The cameras with a texture, if their picture would change. Every watched frame begins with it.
  void DrawTextures();
  /// After a camera has drawn the world, before anything else is drawn there: canvases that it shows.
  Signal<Camera&> drawn;
  /// The same for what its picture is made of.
  Signal<Camera&, PicturePrint&> looked;

  /// For cameras.
  void DrawWhatIsSeen(Camera& camera, const View& view);
  void AddWhatIsSeen(Camera& camera, const View& view, PicturePrint& print);
  /// For a picture that is drawn over the target at once: cameras of the same size take turns, as each pixel takes
  /// up to 36 bytes.
  RenderTexture& PictureBefore(IVec2 size, int samples, std::string_view use = {});
  /// Before the camera draws.
  void FindLines(const Camera& camera, const View& view);

 private:
  struct Seen {
    Renderer* renderer;
    bool solid;
    float distance;
  };
  struct Before {
    int samples;
    std::string_view use;
    uint64_t frame;  // of its last use
    std::unique_ptr<RenderTexture> picture;
  };
  void DrawFrame();
  void ChooseDetail(const Camera& camera, const View& view);
  std::vector<Camera*> Awake(bool intoTextures) const;
  std::vector<Seen> InOrder(const Camera& camera, const View& view) const;
  void MoveParticles();
  void MoveRigs();

  World& m_world;
  std::vector<Before> m_before;
  EvenLines m_lines;
};

Cameras& TheCameras();
