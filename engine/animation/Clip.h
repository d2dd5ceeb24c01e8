#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Ease.h"
#include "engine/base/Math.h"

/// How one member of one object moves.
struct ClipTrack {
  struct Key {
    float time;
    Vec4 value{0, 0, 0, 0};
    Ease ease = Ease::Linear;  // of the way to this key
  };
  /// What the numbers of a key mean.
  enum class Kind { Numbers, Steps, Degrees, Quaternion };

  std::string object;  // its name or path, as in templates; empty for the one that plays the clip
  std::string member;
  Kind kind = Kind::Numbers;  // with Steps each value stays until the next key
  std::vector<Key> keys;      // at least one, the earliest first

  bool IsTurn() const { return kind == Kind::Degrees || kind == Kind::Quaternion; }
  /// The value at a time. A rotation is a quaternion: x, y, z, w.
  Vec4 At(float time) const;
};

/// An operation that is called when the clip passes a time.
struct ClipCall {
  float time;
  std::string object;  // its name; empty for the nearest one that has the operation, from the playing object upwards
  std::string operation;
  std::string argument;
};

/// A short movement of an object's tree, with calls. An asset: an entry `clip Name` of a template, or a ".clip" file.
struct Clip {
  std::string name;
  float length = 0;  // in seconds
  bool loop = false;
  std::vector<ClipTrack> tracks;
  std::vector<ClipCall> calls;  // the earliest first
};

inline Vec4 ToVec4(Quat turn) { return {turn.x, turn.y, turn.z, turn.w}; }
inline Quat ToQuat(Vec4 value) { return {value.w, value.x, value.y, value.z}; }

/// Finds a clip by its name. Empty if there is none.
Asset<Clip> FindClip(const std::vector<Asset<Clip>>& clips, std::string_view name);

/// Knows how far a clip has been played, and which calls are due.
class ClipClock {
 public:
  /// Begins a clip, at its start or at this share of its length.
  void Start(const Clip* clip, bool loop, float share = 0);
  /// Moves on, and adds the calls that are due to `passed`. There are none while it goes backwards.
  void Advance(float seconds, std::vector<ClipCall>& passed);
  float time() const { return m_time; }
  /// How far it has come: 1 is the clip's end, and 1.5 the middle of a loop's second pass.
  float share() const;
  /// Whether the clip has ended. A loop never does. Without a clip it is over at once.
  bool Over() const { return m_over; }

 private:
  void Collect(float until, bool inclusive, std::vector<ClipCall>& passed);
  const Clip* m_clip = nullptr;
  float m_time = 0;
  float m_due = 0;  // in this pass, all calls before this time have been made
  int m_passes = 0;
  bool m_loop = false;
  bool m_over = false;
};
