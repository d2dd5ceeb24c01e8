#pragma once
#include <vector>

#include "engine/base/Ease.h"
#include "engine/objects/Object.h"

/// Where a camera stands, where it looks, and how wide its view is.
struct Shot {
  Vec3 place{0, 0, 0};
  Quat turn{1, 0, 0, 0};
  float fieldOfView = 45;
};

/// A place from which the camera can film. It uses the enabled one with the highest priority. If there are several, the newest
/// counts.
class RigCamera : public Component {
 public:
  int priority = 10;
  float fieldOfView = 45;
  /// If the picture's width divided by its height is less than this, it sees more above and below instead of less at the sides. 0
  /// switches this off.
  float narrowest = 0;
  /// It moves along with this object. Null if it doesn't move.
  Ref<Object> follow;
  Vec3 followOffset{0, 0, 0};
  float followSeconds = 0.3f;  // after so many seconds it has caught up
  /// It turns so that this object is at `picturePlace`. Null if it doesn't turn.
  Ref<Object> lookAt;
  Vec2 picturePlace{0.5f, 0.5f};  // from 0 to 1, from the lower left
  float lookSeconds = 0;
  /// Lets the picture shake, by so many units and so fast.
  float noiseAmplitude = 0;
  float noiseFrequency = 1;

  /// Moves it on, and gives what it films now.
  Shot Film(float seconds, float aspect);
  /// Lets it jump to its targets instead of gliding there.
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
  Vec3 m_seen{0, 0, 0};  // the point at which it looks
  Vec3 m_seenVelocity{0, 0, 0};
  float m_noiseTime = 0;
  COMPONENT(RigCamera, Component,
            FIELDS(priority, fieldOfView, narrowest, follow, followOffset, followSeconds, lookAt, picturePlace, lookSeconds,
                   noiseAmplitude, noiseFrequency))
};

/// Stands beside a Camera, and lets it film from the RigCamera that counts. When that changes, it moves smoothly to the other
/// one.
class CameraRig : public Component {
 public:
  float blendSeconds = 1;
  Ease blendEase = Ease::InOutSine;

  /// Null while no RigCamera is enabled.
  const Ref<RigCamera>& active() const { return m_active; }
  bool Blending() const { return m_blended < blendSeconds; }
  /// Called after all updates of a frame.
  void Step(float seconds);

 protected:
  void OnEnable() override { m_active = {}; }

 private:
  Ref<RigCamera> m_active;
  Shot m_from;
  float m_blended = 0;
  COMPONENT(CameraRig, Component, FIELDS(blendSeconds, blendEase))
};

/// Moves its object to the middle of several others, so that a RigCamera can look at all of them.
class CameraGroup : public Component {
 public:
  std::vector<Ref<Object>> members;
  std::vector<float> weights;  // how much each member counts; 1 if it isn't listed
  std::vector<float> radii;    // how large each member is

  void Place();
  COMPONENT(CameraGroup, Component, FIELDS(members, weights, radii))
};
