#pragma once
#include "engine/animation/Moving.h"
#include "engine/animation/TweenState.h"
#include "engine/objects/UpdateList.h"

/// All that moves by itself in the world, stepped in the phases for tweens and for animation. Made when something
/// first moves, and ends with its world.
class Motion : public Owner {
 public:
  static Motion& Get();

  TweenList tweens;
  UpdateList& List(Moving::Turn turn) { return m_lists[size_t(turn)]; }

 private:
  static UpdateList MakeList();
  UpdateList m_lists[3] = {MakeList(), MakeList(), MakeList()};
};
