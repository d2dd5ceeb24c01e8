#pragma once
#include <optional>

#include "engine/animation/Tween.h"
#include "engine/objects/Object.h"
#include "engine/ui/controls/Button.h"
#include "game/battle-view/hud/UIBuffIcon.h"

class MonsterController;
class Player;
class SkillControllerBase;

/// One skill of the fighting monster. Its look says whether it can be used, and why not.
class UISkillButton : public Component {
 public:
  using Required = Neighbours<Button>;
  Signal<int> OnUseSkill;  // with the number of its slot
  void Init(Player& player);
  /// The number of its slot, which is its place among the buttons.
  int SkillIndex() const { return object->index(); }
  SkillControllerBase* Skill() const;
  void OnClick();

 protected:
  void OnUpdate(float) override;

 private:
  /// What the button shows.
  struct Look {
    bool isUsable = false, isCasting = false, isBlocked = false, isBusy = false, isCharged = false, isTurboReady = false;
    bool operator==(const Look&) const = default;
  };
  void ShowSkill();
  float VeilOf(const SkillControllerBase& skill) const;
  Look LookOf(const SkillControllerBase& skill, float veil) const;
  void Show(const Look& look);
  void ShowCause();

  Ref<Image> m_SkillIcon, m_Overlay, m_SkillIconFrame, m_CostPanel, m_castDone;
  Ref<Label> mpCostText;
  Ref<Object> m_UnavailableCrossIcon, m_castRing;
  Ref<UIBuffIcon> m_cause;        // shows the buff that forbids the skill
  Ref<Object> m_TurboGlowEffect;  // only on the turbo's button
  Ref<Image> m_MonsterStyleIcon;  // only on the turbo's button
  Asset<Sprite> m_costOn, m_costOff;
  Ref<Player> m_player;
  int m_prevSkillIconIndex = -2;
  std::optional<Look> m_look;  // what is shown now
  bool m_wasAvailable = false;
  Tween m_hop;  // lets the icon of what is missing jump
  COMPONENT(UISkillButton, Component,
            NAMED(m_SkillIcon, "skillIcon") NAMED(m_Overlay, "overlay") NAMED(m_SkillIconFrame, "iconFrame")
                NAMED(m_CostPanel, "costPanel") NAMED(m_castDone, "castDone") NAMED(mpCostText, "costText")
                    NAMED(m_UnavailableCrossIcon, "crossIcon") NAMED(m_castRing, "castRing") NAMED(m_cause, "causeIcon")
                        NAMED(m_TurboGlowEffect, "glow") NAMED(m_MonsterStyleIcon, "styleIcon") NAMED(m_costOn, "costOn")
                            NAMED(m_costOff, "costOff") CALLS(OnClick))
};
