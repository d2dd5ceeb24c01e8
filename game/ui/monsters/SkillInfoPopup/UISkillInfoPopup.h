#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "game/base/AudioManager.h"
#include "game/contracts/IMonsterServices.h"
#include "game/contracts/ScreenModels.h"
#include "game/ui/framework/prices/UIPriceTag.h"
#include "game/ui/framework/screens/Screen.h"

/// Tells what a skill does for this monster, and what it costs to learn it.
class UISkillInfoPopup : public Screen {
 public:
  void LearnSkillButtonOnClick() { Learn().Forget(); }

 protected:
  Task<> OnOpen() override;

 private:
  Task<> Learn();
  Ref<Image> icon, attributeIcon;
  Ref<Label> attributeName, skillName, description, castTime, energyCost, growth;
  Ref<UIPriceTag> price;
  Ref<Object> growthPanel, window;
  Ref<Button> buyButton;
  Ref<SkillInfoPopupModel> m_model;
  Ref<ILearnSkillService> m_learnSkillService;
  Ref<AudioManager> m_audio;
  COMPONENT(UISkillInfoPopup, Screen,
            FIELDS(icon, attributeIcon, attributeName, skillName, description, castTime, energyCost, growth, price, growthPanel,
                   window, buyButton) INJECTED(m_model, m_learnSkillService, m_audio) CALLS(LearnSkillButtonOnClick))
};
