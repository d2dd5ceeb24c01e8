#pragma once
#include "engine/base/Describe.h"
#include "engine/base/Task.h"
#include "engine/objects/Object.h"

/// On which side of its widget a tooltip appears.
enum class PositionMode { Top, Bottom, Left };
ENUM(PositionMode, Top, Bottom, Left)

/// Shows small bubbles with texts next to widgets, in any scene. There is only one at a time, and the next release of the pointer
/// hides it.
struct UITooltipSystem {
  /// Shows a text. If the same owner's tooltip is already visible, this hides it. The bubble stays inside `container`, or inside
  /// the screen if there is none.
  static Task<> Show(Ref<Object> owner, Vec2 screenPos, std::string text, PositionMode positionMode, Ref<Object> container);
  static void Hide();
};

/// Belongs on the bubble's template. Hides the bubble at the next tap or "back", or when its widget disappears.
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

/// Gives a widget a tooltip: `click=Show`.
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
