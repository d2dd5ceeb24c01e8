#include "game/ui/framework/screens/WholeScreen.h"

#include "engine/objects/World.h"

void WholeScreen::OnScreenOpens() {
  constexpr float barHeight = 140;
  ShownCounters::OnScreenOpens();
  for (Object* each : world().Tagged("bar")) Hide(*each);
  if (!HidesAnything() || std::exchange(m_isHigher, true)) return;  // on a stage of its own, or opened before
  Rect& rect = *object->rect();
  rect.SetOffsets(rect.offsetMin() - Vec2(0, barHeight), rect.offsetMax());
}
