#pragma once
#include <optional>

#include "engine/animation/Tween.h"
#include "engine/objects/Object.h"
#include "engine/ui/controls/Button.h"
#include "game/battle-view/hud/UIBuffIcon.h"

class MonsterController;
class Player;
class SkillControllerBase;

/// One skill of the fighting monster: says by its looks whether it can be cast, and why not.
class UISkillButton : public Component {
 public:
  using Required = Neighbours<Button>;
  Signal<int> OnUseSkill;  // its slot
  void Init(Player& player);
  /// The place among its siblings.
  int SkillIndex() const { return object->index(); }
  SkillControllerBase* Skill() const;
  void OnClick();

 protected:
  void OnUpdate(float) override;

 private:
  /// What its looks say.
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
  Ref<UIBuffIcon> m_cause;        // the effect that forbids it
  Ref<Object> m_TurboGlowEffect;  // of the turbo's button alone
  Ref<Image> m_MonsterStyleIcon;  // likewise
  Asset<Sprite> m_costOn, m_costOff;
  Ref<Player> mPlayer;
  int mPrevSkillIconIndex = -2;
  std::optional<Look> m_look;  // that is shown
  bool m_wasAvailable = false;
  Tween m_hop;  // of what is missing
  COMPONENT(UISkillButton, Component,
            NAMED(m_SkillIcon, "skillIcon") NAMED(m_Overlay, "overlay") NAMED(m_SkillIconFrame, "iconFrame")
                NAMED(m_CostPanel, "costPanel") NAMED(m_castDone, "castDone") NAMED(mpCostText, "costText")
                    NAMED(m_UnavailableCrossIcon, "crossIcon") NAMED(m_castRing, "castRing") NAMED(m_cause, "causeIcon")
                        NAMED(m_TurboGlowEffect, "glow") NAMED(m_MonsterStyleIcon, "styleIcon") NAMED(m_costOn, "costOn")
                            NAMED(m_costOff, "costOff") CALLS(OnClick))
};
