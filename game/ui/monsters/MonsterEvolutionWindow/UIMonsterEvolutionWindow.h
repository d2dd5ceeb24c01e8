#pragma once
#include "engine/animation/Animator.h"
#include "engine/input/PointerEvent.h"
#include "engine/ui/Label.h"
#include "game/base/AudioManager.h"
#include "game/contracts/IMonsterServices.h"
#include "game/contracts/ScreenModels.h"
#include "game/figures/monsters/MonsterViewRenderController.h"
#include "game/ui/framework/screens/Screen.h"

/// Shows how a monster evolves. It collects light until the backend has agreed, and only then changes.
class UIMonsterEvolutionWindow : public Screen, public HandlesClick {
 public:
  void OnPointerClick(const PointerEvent&) override;
  // The animation calls these.
  void OnAnimationRequestsViewChange();
  void OnAnimationRequestsMonsterSound(std::string sound) { monster->PlayMonsterViewSound(sound); }

 protected:
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  Task<> Present();
  Task<> ChangeView();
  void PrepareNext(const MonsterData& monster);
  Task<bool> WaitForAnswer(Task<bool> evolving);

  Ref<Animator> film;
  Ref<MonsterViewRenderController> monster;
  Ref<Label> evolutionText;
  Task<> m_presenting;
  std::vector<Task<Template>> m_next;  // the new race's pictures from the front and from the back
  bool m_isThere = false;
  int m_styleBefore = -1;  // an evolution may change the battle style
  std::function<void(bool)> m_callback;
  Ref<IEvolveMonsterService> m_evolveMonsterService;
  Ref<UIEvolutionWindowModel> m_evolutionWindowModel;
  Ref<AudioManager> m_audio;
  COMPONENT(UIMonsterEvolutionWindow, Screen,
            FIELDS(film, monster, evolutionText) INJECTED(m_evolveMonsterService, m_evolutionWindowModel, m_audio)
                CALLS(OnAnimationRequestsViewChange, OnAnimationRequestsMonsterSound))
};
