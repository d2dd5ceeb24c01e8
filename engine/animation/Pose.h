#pragma once
#include <vector>

#include "engine/animation/Clip.h"
#include "engine/animation/MovedMember.h"

/// All members that the clips of one object move. Each has a number, its slot.
class Pose {
 public:
  explicit Pose(Object& root, Reach reach = Reach::Tree) : m_root(&root), m_reach(reach) {}

  /// Gives the slot of each track. If an object lacks the member, this is logged. If an object is missing, it is looked for again
  /// in the next call.
  std::vector<int> Bind(const Clip& clip);
  /// The values that all members had when Bind() first found them.
  void CopyRest(std::vector<Vec4>& values) const;
  Vec4 Mix(int slot, const Vec4& from, const Vec4& to, float share) const;
  /// Shows how everything is at a time of a single clip.
  void Show(const std::vector<int>& slots, const Clip& clip, float time) const {
    for (size_t i = 0; i < slots.size(); i++) Show(slots[i], clip.tracks[i].At(time));
  }
  void Show(int slot, const Vec4& value) const {
    if (m_slots[size_t(slot)].target) m_slots[size_t(slot)].target.Write(value);
  }

 private:
  struct Slot {
    std::string object, member;
    bool turns;
    MovedMember target;
    Vec4 rest{0, 0, 0, 0};
  };
  int Find(const ClipTrack& track);
  void Seek(Slot& slot);

  Object* m_root;
  Reach m_reach;
  std::vector<Slot> m_slots;
};
