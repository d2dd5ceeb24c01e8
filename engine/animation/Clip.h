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
    Ease ease = Ease::Linear;  // on the way to this key
  };
  /// How the numbers of a key are meant.
  enum class Kind { Numbers, Steps, Degrees, Quaternion };

  std::string object;  // by name or path, as in templates; empty: the one that plays the clip
  std::string member;
  Kind kind = Kind::Numbers;  // Steps: each value holds until the next
  std::vector<Key> keys;      // by time, at least one

  bool IsTurn() const { return kind == Kind::Degrees || kind == Kind::Quaternion; }
  /// A turn gives its quaternion as x, y, z, w.
  Vec4 At(float time) const;
};

/// An operation that is called when the clip passes a time.
struct ClipCall {
  float time;
  std::string object;  // by name; empty: whatever offers it, from the playing object upwards
  std::string operation;
  std::string argument;
};

/// A short movement of an object's tree, with calls. An asset: an entry `clip Name` of a template, or a ".clip" file.
struct Clip {
  std::string name;
  float length = 0;  // in seconds
  bool loop = false;
  std::vector<ClipTrack> tracks;
  std::vector<ClipCall> calls;  // by time
};

inline Vec4 ToVec4(Quat turn) { return {turn.x, turn.y, turn.z, turn.w}; }
inline Quat ToQuat(Vec4 value) { return {value.w, value.x, value.y, value.z}; }

/// The clip of that name, or none.
Asset<Clip> FindClip(const std::vector<Asset<Clip>>& clips, std::string_view name);

/// Where a playing clip is. Counts passes, so that each call is made once in every one of them.
class ClipClock {
 public:
  /// Begins anew; `share` of its length is already over.
  void Start(const Clip* clip, bool loop, float share = 0);
  /// Adds what it passes to `passed`, in order. Going backwards makes no calls.
  void Advance(float seconds, std::vector<ClipCall>& passed);
  float time() const { return m_time; }
  /// In lengths of the clip: 1 when it is over, and above for a loop's later passes.
  float share() const;
  /// At the end of a clip that doesn't loop. What plays no clip is there at once.
  bool Over() const { return m_over; }

 private:
  void Collect(float until, bool inclusive, std::vector<ClipCall>& passed);
  const Clip* m_clip = nullptr;
  float m_time = 0;
  float m_due = 0;  // calls before this time have been made in this pass
  int m_passes = 0;
  bool m_loop = false;
  bool m_over = false;
};
