#pragma once
#include "engine/objects/Component.h"

/// The base of components that play clips. Motion calls Step() once a frame while they are awake.
class Moving : public Component {
 public:
  enum class Turn { Machines, Clips, Timelines };
  virtual void Step(float seconds) = 0;

 protected:
  /// Which kinds of components are called first.
  virtual Turn turn() const = 0;
  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class Motion;
  int m_motionPlace = -1;
  COMPONENT(Moving, Component)
};
