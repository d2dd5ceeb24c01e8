#pragma once
#include <vector>

#include "engine/base/Ease.h"
#include "engine/objects/Object.h"

/// What a camera shows: from where, in which direction, how wide.
struct Shot {
  Vec3 place{0, 0, 0};
  Quat turn{1, 0, 0, 0};
  float fieldOfView = 45;
};

/// A place for the camera to film from. Of all that are enabled the one with the highest priority is shown, the newest
/// of equal ones.
class RigCamera : public Component {
 public:
  int priority = 10;
  float fieldOfView = 45;
  /// Width by height of the picture below which it sees more above and below instead of less at the sides; 0: never.
  float narrowest = 0;
  /// Keeps this place to it, in the world's directions; none: it stays where it was put.
  Ref<Object> follow;
  Vec3 followOffset{0, 0, 0};
  float followSeconds = 0.3f;  // in which it glides after it
  /// Turns so that this shows at a place of the picture; none: it keeps its own turn.
  Ref<Object> lookAt;
  Vec2 picturePlace{0.5f, 0.5f};  // 0 to 1 from the lower left
  float lookSeconds = 0;
  /// A restless hand: so many units off, and so fast. For quakes and hits.
  float noiseAmplitude = 0;
  float noiseFrequency = 1;

  /// As it is now; moves it on.
  Shot Film(float seconds, float aspect);
  /// To its follow and look-at targets at once, as after a cut.
  void Arrive() { m_arrived = false; }

 protected:
  void OnEnable() override;

 private:
  friend class CameraRig;
  float FieldOfViewFor(float aspect) const;
  Quat Aim(Vec3 at, float aspect) const;
  void AddNoise(Shot& shot) const;

  int m_turnOfEnabling = 0;
  bool m_arrived = false;
  Vec3 m_velocity{0, 0, 0};
  Vec3 m_seen{0, 0, 0};  // the point that it looks at
  Vec3 m_seenVelocity{0, 0, 0};
  float m_noiseTime = 0;
  COMPONENT(RigCamera, Component,
            FIELDS(priority, fieldOfView, narrowest, follow, followOffset, followSeconds, lookAt, picturePlace, lookSeconds,
                   noiseAmplitude, noiseFrequency))
};

/// Beside a Camera: shows what the rig camera in charge films, and blends when another one takes over.
class CameraRig : public Component {
 public:
  float blendSeconds = 1;
  Ease blendEase = Ease::InOutSine;

  /// None while no rig camera is enabled.
  const Ref<RigCamera>& active() const { return m_active; }
  bool Blending() const { return m_blended < blendSeconds; }
  /// At the end of a frame's updates.
  void Step(float seconds);

 protected:
  void OnEnable() override { m_active = {}; }

 private:
  Ref<RigCamera> m_active;
  Shot m_from;
  float m_blended = 0;
  COMPONENT(CameraRig, Component, FIELDS(blendSeconds, blendEase))
};

/// Stands in the middle of several objects, for rig cameras that follow or look at all of them.
class CameraGroup : public Component {
 public:
  std::vector<Ref<Object>> members;
  std::vector<float> weights;  // by member; 1 where there is none
  std::vector<float> radii;    // how much room each takes, for whoever frames them

  void Place();
  COMPONENT(CameraGroup, Component, FIELDS(members, weights, radii))
};
