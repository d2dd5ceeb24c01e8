#include "game/ui/framework/screens/ShownCounters.h"

#include <algorithm>

#include "engine/objects/World.h"

void ShownCounters::OnCreate() {
  Screen& screen = *object->Get<Screen>();
  screen.OnOpenStarted.Connect(this, [this] { OnScreenOpens(); });
  screen.OnClosed().Connect(this, [this] { ShowAgain(); });
}

void ShownCounters::OnScreenOpens() {
  for (Object* each : world().Tagged("counter"))
    if (!std::ranges::count(counters, each->name)) Hide(*each);
}

void ShownCounters::Hide(Object& shown) {
  shown.SetActive(false);
  m_hidden.push_back(&shown);
}

void ShownCounters::ShowAgain() {
  for (const Ref<Object>& each : std::exchange(m_hidden, {}))
    if (each) each->SetActive(true);
}
