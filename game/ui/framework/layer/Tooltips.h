#pragma once
#include "engine/base/Describe.h"
#include "engine/base/Task.h"
#include "engine/objects/Object.h"

/// On which side of its widget a tooltip lies.
enum class PositionMode { Top, Bottom, Left };
ENUM(PositionMode, Top, Bottom, Left)

/// Small bubbles beside widgets, over every scene; one shows at a time. It goes with the next release of the pointer.
struct UITooltipSystem {
  /// Hides the bubble if it already shows for this owner. It stays within the container, or within the screen if there is none.
  static Task<> Show(Ref<Object> owner, Vec2 screenPos, std::string text, PositionMode positionMode, Ref<Object> container);
  static void Hide();
};

/// On a bubble's template: hides it after the tap that opened it.
class Tooltip : public Component {
 public:
  void ShowFor(Ref<Object> owner);
  bool IsFor(const Ref<Object>& owner) const { return object->IsActive() && m_owner == owner; }

 protected:
  void OnUpdate(float) override;

 private:
  Ref<Object> m_owner;
  double m_shownAt = 0;
  COMPONENT(Tooltip, Component)
};

/// Gives a widget its tooltip: `click=Show`.
class ShowTooltip : public Component {
 public:
  void Show();
  void ShowCustomText(std::string text);

 private:
  std::string localizedStringKey;
  PositionMode positionMode = PositionMode::Top;
  Ref<Object> container;
  COMPONENT(ShowTooltip, Component, FIELDS(localizedStringKey, positionMode, container) CALLS(Show, ShowCustomText))
};
