#include "game/ui/framework/widgets/SmallControls.h"

#include <cmath>

#include "engine/objects/World.h"
#include "game/base/AudioManager.h"
#include "game/contracts/IDebugConsole.h"

void UIOpenDevConsole::OnPointerClick(const PointerEvent&) {
  double now = Time().game;
  if (now - m_lastClickTime > 1) m_numClicks = 0;
  m_lastClickTime = now;
  if (++m_numClicks < 4) return;
  m_numClicks = 0;
  if (auto* console = world().First<IDebugConsole>()) console->Toggle();
}

void Clickable::OnPointerClick(const PointerEvent& event) {
  if (event.pressed == object) OnClick();
}

int SliderTicks::Tenth() const {
  const Slider& slider = *object->Get<Slider>();
  return RoundToInt(10 * (slider.value() - slider.min()) / (slider.max() - slider.min()));
}

void SliderTicks::OnCreate() {
  m_tenth = Tenth();
  object->Get<Slider>()->changed.Connect(this, [this](float) {
    if (std::exchange(m_tenth, Tenth()) != m_tenth)
      AudioManager::Instance().Play("ExpTick", nullptr, 1, std::exp2(float(m_tenth) / 10));
  });
}
