#pragma once
#include "engine/base/Describe.h"
#include "engine/base/Task.h"
#include "engine/objects/Object.h"

/// On which side of its widget a tooltip lies.
enum class PositionMode { Top, Bottom, Left };
ENUM(PositionMode, Top, Bottom, Left)

/// Small bubbles beside widgets, over every scene; one shows at a time. It goes with the next release of the pointer.
struct UITooltipSystem {
  /// For the owner whose bubble shows already, it goes instead. It stays within the container; none: within the screen.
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
