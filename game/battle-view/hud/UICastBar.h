#pragma once
#include "engine/animation/ClipPlayer.h"
#include "game/battle-view/hud/UIBar.h"

class SkillControllerBase;

/// What a monster is about to do, and when it will. Springs up, runs full, and ends with a flash, or broken off.
class UICastBar : public UIBar {
 public:
  using Required = Neighbours<ClipPlayer>;
  /// From its beginning.
  void Open();
  /// At once, unless it still shows how it ended.
  void Hide();
  bool IsHidden() const { return !object->activeSelf(); }
  void Interrupt(const std::string& text);
  void Complete();
  /// Which skill it is, what it costs, and when a second tap is best.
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
