#include "engine/animation/Motion.h"

#include "engine/base/Time.h"
#include "engine/objects/World.h"

Motion& Motion::Get() {
  static Ref<Motion> current;
  if (!current) {
    auto motion = std::make_shared<Motion>();  // the world's signals keep it
    World& world = TheWorld();
    world.At(Phase::Tweens).Connect(*motion, [motion] { motion->tweens.Run(Time().delta); });
    world.At(Phase::Animation).Connect(*motion, [motion] {
      for (UpdateList& list : motion->m_lists) list.Run(Time().delta);
    });
    current = motion.get();
  }
  return *current;
}

UpdateList Motion::MakeList() {
  return UpdateList([](Component& component, float seconds) { static_cast<Moving&>(component).Step(seconds); },
                    static_cast<int Component::*>(&Moving::m_motionPlace));
}

void Moving::OnEnable() { Motion::Get().List(turn()).Add(*this); }
void Moving::OnDisable() { Motion::Get().List(turn()).Remove(*this); }
