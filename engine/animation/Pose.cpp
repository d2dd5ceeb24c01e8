#include "engine/animation/Pose.h"

#include "engine/base/Log.h"

std::vector<int> Pose::Bind(const Clip& clip) {
  std::vector<int> slots;
  for (const ClipTrack& track : clip.tracks) slots.push_back(Find(track));
  return slots;
}

int Pose::Find(const ClipTrack& track) {
  size_t i = 0;
  while (i < m_slots.size() && (m_slots[i].object != track.object || m_slots[i].member != track.member)) i++;
  if (i == m_slots.size()) m_slots.push_back({track.object, track.member, track.IsTurn(), {}});
  if (!m_slots[i].target) Seek(m_slots[i]);
  return int(i);
}

void Pose::Seek(Slot& slot) {
  Object* object = slot.object.empty() ? m_root : FindMoved(*m_root, slot.object, m_reach);
  if (!object) return;  // it may come later, as clothes do
  slot.target = MovedMember(*object, slot.member);
  if (slot.target)
    slot.rest = slot.target.Read();
  else
    LogWarning("{} has no {} that a clip could move", object->LogName(), slot.member);
}

void Pose::CopyRest(std::vector<Vec4>& values) const {
  values.resize(m_slots.size());
  for (size_t i = 0; i < m_slots.size(); i++) values[i] = m_slots[i].rest;
}

Vec4 Pose::Mix(int slot, const Vec4& from, const Vec4& to, float share) const {
  const Slot& mixed = m_slots[size_t(slot)];
  if (mixed.target && mixed.target.steps()) return to;
  return mixed.turns ? ToVec4(LerpTurn(ToQuat(from), ToQuat(to), share)) : from + (to - from) * share;
}
