#include "game/ui/framework/screens/OneCurrency.h"

#include "engine/objects/World.h"

void OneCurrency::OnCreate() {
  Screen& screen = *object->Get<Screen>();
  screen.OnOpenStarted.Connect(this, [this] { HideOthers(); });
  screen.OnClosed().Connect(this, [this] { ShowOthers(); });
}

void OneCurrency::HideOthers() {
  for (Object* each : world().Tagged("counter")) {
    if (each->name == counter) continue;
    each->SetActive(false);
    m_hidden.push_back(each);
  }
}

void OneCurrency::ShowOthers() {
  for (const Ref<Object>& each : std::exchange(m_hidden, {}))
    if (each) each->SetActive(true);
}
