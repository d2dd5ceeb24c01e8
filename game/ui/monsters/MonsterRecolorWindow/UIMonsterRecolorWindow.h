#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/Label.h"
#include "game/base/AudioManager.h"
#include "game/contracts/IMonsterServices.h"
#include "game/contracts/ScreenModels.h"
#include "game/figures/monsters/MonsterViewRenderController.h"
#include "game/ui/framework/prices/UIPriceTag.h"
#include "game/ui/framework/screens/Screen.h"

/// Generates new colours for a monster, which changes through all colours until they have arrived. The player can repeat this
/// while there are enough stones.
class UIMonsterRecolorWindow : public Screen {
 public:
  void AgainOnClick();

 protected:
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  Task<> Begin();
  Task<> ReRoll();
  void ApplyOption(const GeneratedChromaOption& option);
  void ShowButtons(bool hasNewColours);

  Ref<Animator> film;
  Ref<MonsterViewRenderController> monster;
  Ref<Object> buttons;
  Ref<UIPriceTag> price;
  Ref<Label> keep;
  Ref<Object> failure;  // says that nothing has changed
  Task<> m_rolling;
  Ref<IRecolorMonsterService> m_recolorService;
  Ref<UIMonsterRecolorWindowModel> m_model;
  Ref<AudioManager> m_audio;
  COMPONENT(UIMonsterRecolorWindow, Screen,
            FIELDS(film, monster, buttons, price, keep, failure) INJECTED(m_recolorService, m_model, m_audio) CALLS(AgainOnClick))
};
