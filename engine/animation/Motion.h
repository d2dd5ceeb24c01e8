#pragma once
#include "engine/animation/Moving.h"
#include "engine/animation/TweenState.h"
#include "engine/objects/UpdateList.h"

/// Moves all tweens and clips of the world, once a frame. It is made when the first one begins, and ends with the world.
class Motion : public Owner {
 public:
  static Motion& Get();

  TweenList tweens;
  UpdateList& List(Moving::Turn turn) { return m_lists[size_t(turn)]; }

 private:
  static UpdateList MakeList();
  UpdateList m_lists[3] = {MakeList(), MakeList(), MakeList()};
};
