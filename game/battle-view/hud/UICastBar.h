#pragma once
#include "engine/animation/ClipPlayer.h"
#include "game/battle-view/hud/UIBar.h"

class SkillControllerBase;

/// Shows the skill that a monster casts, and how long that still takes. At the end it flashes, or breaks if the cast was
/// interrupted.
class UICastBar : public UIBar {
 public:
  using Required = Neighbours<ClipPlayer>;
  /// Shows the bar from the beginning of its opening clip.
  void Open();
  /// Hides it at once, unless it is still showing how the cast ended.
  void Hide();
  bool IsHidden() const { return !object->activeSelf(); }
  void Interrupt(const std::string& text);
  void Complete();
  /// Shows the skill's name, icon and cost, and when a second tap is best.
  void ShowSkill(const SkillControllerBase& skill);

 protected:
  void OnUpdate(float seconds) override;

 private:
  void PlaceMarks(const SkillControllerBase& skill);
  void End(const char* clip);

  Ref<Label> skillText, stateText, costText;
  Ref<Image> skillIcon, styleIcon;
  Ref<Object> turboFrame;
  Ref<Image> minimumCharge, perfectShot;
  bool m_hasEnded = false;
  COMPONENT(UICastBar, UIBar,
            FIELDS(skillText, stateText, costText, skillIcon, styleIcon, turboFrame, minimumCharge, perfectShot))
};
