#include "game/ui/framework/widgets/SmallControls.h"

#include <algorithm>
#include <cmath>

#include "engine/input/Input.h"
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

void UIOnClickBypassSelective::OnPointerClick(const PointerEvent& event) {
  constexpr size_t looksAt = 5;  // objects below the pointer
  std::vector<Object*> hits = Hits(event.position);
  hits.resize(std::min(hits.size(), looksAt));
  for (const Object* hit : hits)
    for (; hit; hit = hit->parent())
      if (allowedElement == hit) {
        Click(*allowedElement);
        return;
      }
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
