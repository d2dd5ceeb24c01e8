#pragma once
#include "engine/animation/Animator.h"
#include "engine/input/PointerEvent.h"
#include "engine/ui/Label.h"
#include "game/base/AudioManager.h"
#include "game/contracts/IMonsterServices.h"
#include "game/contracts/ScreenModels.h"
#include "game/data/UserData.h"
#include "game/figures/monsters/MonsterViewRenderController.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/framework/widgets/UIAnimatedProgressBar.h"

/// Shows how a monster reaches its next level: it eats candy, and then what it has gained appears. It only does so if the backend
/// has agreed.
class UILevelUpWindow : public Screen, public HandlesClick {
 public:
  void OnPointerClick(const PointerEvent&) override;

 protected:
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  Task<> Present();
  Task<> Eat(Task<bool> levelling);
  Task<> ShowGain(Ref<Object> row, int before, int gain);
  /// Prepares what the race learns at this level, if there is anything. This happens early, as pictures must be loaded.
  void PrepareNews(int level);
  void Appear(const Ref<Object>& row);

  Ref<Animator> film;
  Ref<MonsterViewRenderController> monster;
  Ref<UIAnimatedProgressBar> candy;
  Ref<Label> monsterName, level, goOn;
  Ref<Object> healthInfo, attrPointsInfo, styleInfo;
  std::vector<Ref<Object>> skillInfos;
  Ref<Object> failure;  // says that the monster hasn't grown
  std::vector<Ref<Object>> m_news;
  Task<> m_presenting;
  bool m_readyToClose = false;
  int m_gains = 0;  // the number of gains that are already visible
  std::function<void(bool)> m_callback;
  Ref<ILevelUpMonsterService> m_levelUpMonsterService;
  Ref<UILevelUpWindowModel> m_model;
  Ref<UserData> m_userData;
  Ref<AudioManager> m_audio;
  COMPONENT(UILevelUpWindow, Screen,
            FIELDS(film, monster, candy, monsterName, level, goOn, healthInfo, attrPointsInfo, skillInfos, styleInfo, failure)
                INJECTED(m_levelUpMonsterService, m_model, m_userData, m_audio))
};
