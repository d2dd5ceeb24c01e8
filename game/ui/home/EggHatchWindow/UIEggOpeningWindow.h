#pragma once
#include "engine/animation/Animator.h"
#include "engine/input/PointerEvent.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/base/AudioManager.h"
#include "game/contracts/ScreenModels.h"
#include "game/data/BackendResults.h"
#include "game/data/UserData.h"
#include "game/figures/monsters/MonsterViewRenderController.h"
#include "game/ui/framework/screens/Screen.h"

/// Shows how an egg hatches. It rocks until the backend has told which monster comes out. The window closes after a while, or at
/// a tap when the monster has appeared.
class UIEggOpeningWindow : public Screen, public HandlesClick {
 public:
  void OnPointerClick(const PointerEvent&) override;
  /// The animation calls this.
  void OnMonsterAppeared();

 protected:
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  Task<> Hatch();

  Ref<Animator> m_film;
  Ref<Image> m_egg;
  Ref<MonsterViewRenderController> m_monster;
  Ref<Label> rewardText;
  float lifeTime = 7;  // how many seconds the monster is visible

  Task<> m_hatching;
  bool m_isThere = false;
  bool m_isOpen = false;
  Ref<UIEggHatchWindowModel> m_eggHatchWindowModel;
  Ref<UserData> m_userData;
  Ref<AudioManager> m_audio;
  COMPONENT(UIEggOpeningWindow, Screen,
            NAMED(m_film, "film") NAMED(m_egg, "egg") NAMED(m_monster, "monster") FIELDS(rewardText, lifeTime)
                INJECTED(m_eggHatchWindowModel, m_userData, m_audio) CALLS(OnMonsterAppeared))
};
