#include "game/ui/framework/layer/Tooltips.h"

#include <algorithm>
#include <array>

#include "engine/input/Input.h"
#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"
#include "engine/ui/Label.h"
#include "game/base/ScreenPlaces.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/widgets/UIFitInRect.h"

namespace {
using Bubbles = std::array<Ref<Tooltip>, 3>;  // the index is a PositionMode
Bubbles s_bubbles;
Task<> s_preparing;

Task<> Prepare() {
  Task<> loaded[3];
  Template templates[3];
  const char* addresses[] = {"Prefabs/UI/ToolTip_top.prefab", "Prefabs/UI/ToolTip.prefab", "Prefabs/UI/ToolTip_left.prefab"};
  for (size_t i = 0; i < 3; i++) {
    templates[i] = Assets().Load<TemplateData>(addresses[i]);
    loaded[i] = templates[i].Loaded();
  }
  for (size_t i = 0; i < 3; i++) {
    Task<>& one = loaded[i];
    co_await one;
  }
  Object* root = TheWorld().Named("PermanentUIRoot", true);
  if (!root) throw std::runtime_error("there is no object \"PermanentUIRoot\" for tooltips");
  Bubbles bubbles;
  for (size_t i = 0; i < 3; i++) bubbles[i] = TheWorld().Instantiate(templates[i], root)->Get<Tooltip>();
  s_bubbles = bubbles;
}
}  // namespace

Task<> UITooltipSystem::Show(Ref<Object> owner, Vec2 screenPos, std::string text, PositionMode positionMode,
                             Ref<Object> container) {
  if (!s_bubbles[0]) {
    if (s_preparing.Done()) s_preparing = Prepare();
    co_await s_preparing;
  }
  bool wasOpen = std::ranges::any_of(s_bubbles, [&](const Ref<Tooltip>& bubble) { return bubble && bubble->IsFor(owner); });
  Hide();
  if (wasOpen || !owner) co_return;
  Object& bubble = *s_bubbles[size_t(positionMode)]->object;
  SetScreenPosition(bubble, screenPos);
  bubble.Below<Label>(true)->SetText(text);
  if (UIFitInRect* fit = bubble.Below<UIFitInRect>(true)) fit->SetContainer(container);
  s_bubbles[size_t(positionMode)]->ShowFor(owner);
}

void UITooltipSystem::Hide() {
  for (const Ref<Tooltip>& bubble : s_bubbles)
    if (bubble) bubble->object->SetActive(false);
}

void Tooltip::ShowFor(Ref<Object> owner) {
  m_owner = owner;
  m_shownAt = Time().game;
  object->SetIndex(int(object->parent()->childCount()));  // above everything else there
  object->SetActive(true);
}

void Tooltip::OnUpdate(float) {
  constexpr double guard = 0.05;  // in seconds; otherwise the tap that has opened it would close it again
  bool isOver = (Pointer().released && Time().game - m_shownAt > guard) || Keys(KeyCode::Escape).pressed;
  if (isOver || !m_owner || !m_owner->IsActive()) object->SetActive(false);
}

void ShowTooltip::Show() { ShowCustomText(LocalizationManager::Instance().GetLocalizedValue(localizedStringKey)); }

void ShowTooltip::ShowCustomText(std::string text) {
  std::array<Vec3, 4> corners = object->rect()->Corners();  // the lower left corner is the first, then clockwise
  Vec3 anchor = positionMode == PositionMode::Top      ? (corners[1] + corners[2]) / 2.f
                : positionMode == PositionMode::Bottom ? (corners[0] + corners[3]) / 2.f
                                                       : (corners[0] + corners[1]) / 2.f;
  UITooltipSystem::Show(object, Vec2(anchor), std::move(text), positionMode, container).Forget();
}
