#pragma once
#include <vector>

#include "engine/base/Curve.h"
#include "engine/objects/Object.h"
#include "engine/render/Sprite.h"
#include "engine/render/world/FlatDrawing.h"
#include "engine/render/world/Renderer.h"

struct Particle {
  Vec3 place;     // in the world, or in the system's own space if it is `local`
  Vec3 velocity;  // a second
  float left;     // seconds to live
  float life;     // seconds, from its start
  float size;
  float turn, spin;  // degrees, and degrees a second
  Colour colour;
  Vec3 middle;  // where the system's object was when it began; it swirls around this
};

/// Many small pictures that fly: sparks, dust, snow. Moved before the late updates of each frame, which may
/// still change the living ones. They start at the object and leave along its up direction.
class Particles : public Renderer {
 public:
  /// Where they start, in a space of the size `extent`. A cone's rays spread from its point.
  enum class Shape { Cone, Sphere, Circle, Box };

  float rate = 10;     // a second
  int burst = 0;       // at once, at the start
  float duration = 0;  // seconds until it stops by itself; 0: never
  int maximum = 1000;  // living at once
  float ahead = 0;     // seconds that are already over when it starts
  bool playOnEnable = true;
  bool unscaled = false;  // moves in real time
  bool local = false;     // they move with the object
  bool onCanvas = false;  // a ParticleImage shows them, and no camera
  Shape shape = Shape::Cone;
  Vec3 extent{0, 0, 0};
  bool even = false;              // a burst on a circle keeps equal distances
  float spread = 25;              // degrees on each side of a cone
  Range life{1, 1}, speed{1, 1};  // seconds, units a second
  Range diameter{0.1f, 0.1f};
  Range tilt{0, 0}, spin{0, 0};  // degrees, and degrees a second
  float gravity = 0;             // downwards, units a second and second
  float drag = 0;                // share of the speed that is lost in a second, at the start
  float stretch = 0;             // seconds of its way that each covers
  bool headed = false;           // their upper ends point where they fly
  bool faces = false;            // drawn as flying to the right: mirrored when they fly to the left
  float swirl = 0;               // degrees a second round the object's vertical axis
  float wander = 0;              // as insects do: units a second and second, each its own way
  float bounce = -1;             // share of the speed that the ground at height 0 gives back; below 0: there is none
  Colour color;
  Gradient colors;  // over a life, multiplied with its colour
  Curve growth;     // over a life, multiplied with its diameter
  Asset<Sprite> sprite;
  std::vector<Ref<Particles>> subEmitters;

  /// Goes on if it was paused, else begins. Nothing happens while it plays.
  void Play();
  void Pause() { m_state = State::Paused; }
  /// No new ones; the living ones end by themselves.
  void Stop() { m_state = State::Stopped; }
  /// From the beginning, without the old ones.
  void Restart();
  void Clear() { m_live.clear(); }
  bool Paused() const { return m_state == State::Paused; }
  /// So many more at once.
  void Emit(int count);
  /// The burst of a sub-emitter, where that particle is.
  void Trigger(size_t subEmitter, const Particle& particle);

  /// To be read and written, as in late updates.
  std::vector<Particle>& live() { return m_live; }
  Box bounds() const override;
  /// After the animation phase, so that they leave from where their object is now.
  void Step(float seconds);
  /// Quads that face the camera; for drawing.
  const std::vector<FlatCorner>& CornersFor(const View& view);

 protected:
  void OnEnable() override;
  void OnDisable() override;
  void Draw(const View& view) override;
  void AddTo(PicturePrint& print) override;
  Asset<Material> StandardMaterial() const override;

 private:
  enum class State { Stopped, Playing, Paused };
  struct Start {
    Vec3 place, direction;
  };
  struct Look {
    float size;
    uint32_t packed;
    Colour colour;
  };
  void Begin();
  void Steer(float seconds);
  void Move(float seconds);
  void BakeLooks();
  Start NextStart(float share = -1) const;
  void Add(const Start& start, float age);

  State m_state = State::Stopped;
  float m_time = 0;  // since it began
  float m_due = 0;   // of the next one
  std::vector<Particle> m_live;
  std::vector<FlatCorner> m_corners;
  std::vector<Look> m_looks;  // over a life
  Curve m_growth;             // that they were made from
  Gradient m_colours;
  COMPONENT(Particles, Renderer,
            FIELDS(rate, burst, duration, maximum, ahead, playOnEnable, unscaled, local, shape, extent, even, spread, life, speed,
                   diameter, tilt, spin, gravity, drag, stretch, headed, faces, swirl, wander, bounce, color, colors, growth,
                   sprite, subEmitters) CALLS(Play, Pause, Stop, Restart, Clear, Emit))
};
using ParticleShape = Particles::Shape;
ENUM(ParticleShape, Cone, Sphere, Circle, Box)
