#include "game/ui/framework/screens/WholeScreen.h"

#include <algorithm>

#include "engine/objects/World.h"

void WholeScreen::OnCreate() {
  Screen& screen = *object->Get<Screen>();
  screen.OnOpenStarted.Connect(this, [this] { TakeRoom(); });
  screen.OnClosed().Connect(this, [this] { GiveItBack(); });
}

void WholeScreen::TakeRoom() {
  for (const char* tag : {"bar", "counter"})
    for (Object* each : world().Tagged(tag)) {
      if (std::ranges::count(counters, each->name)) continue;
      each->SetActive(false);
      m_hidden.push_back(each);
    }
  if (world().Tagged("bar").empty() && m_hidden.empty()) return;  // on a stage of its own
  if (std::exchange(m_isHigher, true)) return;
  Rect& rect = *object->rect();
  rect.SetOffsets(rect.offsetMin() - Vec2(0, barHeight), rect.offsetMax());
}

void WholeScreen::GiveItBack() {
  for (const Ref<Object>& each : std::exchange(m_hidden, {}))
    if (each) each->SetActive(true);
}
