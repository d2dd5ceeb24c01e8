#pragma once
#include "engine/objects/Component.h"

/// Base of the components that move their object's tree: Motion steps them in the animation phase while they are awake.
class Moving : public Component {
 public:
  enum class Turn { Machines, Clips, Timelines };
  virtual void Step(float seconds) = 0;

 protected:
  /// Who is stepped first.
  virtual Turn turn() const = 0;
  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class Motion;
  int m_motionPlace = -1;
  COMPONENT(Moving, Component)
};
