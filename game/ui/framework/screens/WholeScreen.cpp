#include "game/ui/framework/screens/WholeScreen.h"

#include "engine/objects/World.h"

void WholeScreen::OnScreenOpens() {
  constexpr float barHeight = 140;
  ShownCounters::OnScreenOpens();
  for (Object* each : world().Tagged("bar")) Hide(*each);
  if (!HidesAnything() || std::exchange(m_isHigher, true)) return;  // there is no bar, or the screen is already higher
  Rect& rect = *object->rect();
  rect.SetOffsets(rect.offsetMin() - Vec2(0, barHeight), rect.offsetMax());
}
