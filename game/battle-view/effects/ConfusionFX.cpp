#include "game/battle-view/effects/ConfusionFX.h"

#include "engine/base/Random.h"
#include "engine/objects/World.h"
#include "engine/ui/Canvases.h"
#include "game/base/ScreenPlaces.h"
#include "game/battle-view/hud/UIIngameManager.h"
#include "game/battle/BattleUtils.h"
#include "game/battle/Player.h"

void ConfusionPanel::OnPointerDown(const PointerEvent&) {
  if (Player* player = BattleUtils::GetLocalPlayer()) player->SendSkill(0, 0, -1);
}

// --- The buttons ---

void ConfusionFX::OnEnable() {
  auto* interface = world().First<UIIngameManager>();
  Object* buttons = interface ? interface->playerHUD().object->Find("SkillsPanel") : nullptr;
  if (!buttons) return;
  Object& hud = *interface->playerHUD().object;
  if (panelPrefab) {
    panelInstance = world().Instantiate(panelPrefab, hud.parent());
    panelInstance->SetIndex(hud.index());  // so that the buttons are drawn above it
  }
  for (Object* button : buttons->Children()) {
    Vec2 place = GetScreenPosition(*button);
    if (m_buttons.empty()) {
      Vec2 size = GetWorldRect(*button->rect()).size() * Vec2(button->transform.scale()), pivot = button->rect()->pivot();
      m_before = size * pivot;
      m_after = size - m_before;
    }
    m_buttons.push_back({button, place, NextTarget(place)});
  }
}

void ConfusionFX::OnUpdate(float seconds) {
  for (Drifting& each : m_buttons) {
    if (!each.button) continue;
    Vec2 place = GetScreenPosition(*each.button);
    if (glm::length(place - each.target) > 0.1f)
      SetScreenPosition(*each.button, Inside(Vec2(MoveTowards(Vec3(place, 0), Vec3(each.target, 0), speed * seconds))));
    else
      each.target = NextTarget(place);
  }
}

void ConfusionFX::OnDisable() {
  if (panelInstance) world().Destroy(panelInstance);
  for (Drifting& each : m_buttons)
    if (each.button) SetScreenPosition(*each.button, each.initial);
  m_buttons.clear();
}

Vec2 ConfusionFX::NextTarget(Vec2 from) const { return Inside(from + Vec2(Random().OnSphere()) * amplitude); }

/// The nearest point at which the whole button is on the screen.
Vec2 ConfusionFX::Inside(Vec2 point) const {
  Vec2 screen = TheCanvases().screen();
  return glm::clamp(point, glm::min(m_before, screen / 2.f), glm::max(screen - m_after, screen / 2.f));
}

// --- The distorted picture of the whole screen ---

void ConfusionImageFX::OnEnable() {
  RawImage& image = *object->Get<RawImage>();
  m_initial = image.window();
  m_tween = Tween(*this, 0, 1, time, [this, &image](float share) {
    float width = 1 - yScale.At(share), height = 1 - xScale.At(share);
    image.SetWindow({0.5f - width / 2, 0.5f - height / 2, width, height});
    object->Get<HueTurn>()->SetDegrees(hueCurve.At(share) * 360);
  });
  m_tween.Repeat(loopCount);
}

void ConfusionImageFX::OnDisable() {
  m_tween.Cancel();
  object->Get<RawImage>()->SetWindow(m_initial);
}
