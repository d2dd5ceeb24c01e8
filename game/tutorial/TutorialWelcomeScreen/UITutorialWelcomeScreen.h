#pragma once
#include "engine/render/world/Camera.h"
#include "game/data/UserData.h"
#include "game/figures/monsters/MonsterView.h"
#include "game/tutorial/StarterSelectionScreen/UIStarterSelectionModel.h"
#include "game/ui/framework/screens/Screen.h"

/// The Academy's yard, where the guide talks with a new player. First the three monsters stand there that can be chosen, then the
/// chosen one, and later also the player's trainer.
class UITutorialWelcomeScreen : public Screen {
 protected:
  Task<> OnOpen() override;
  void OnUpdate(float) override;

 private:
  std::vector<std::string> Company() const;  // the races of the monsters that stand there

  std::vector<Ref<Object>> places;
  Ref<Object> trainer;
  Ref<Camera> eye;
  Ref<UserData> m_userData;
  Ref<UIStarterSelectionModel> m_model;
  std::vector<std::string> m_shown;
  std::vector<Ref<Object>> m_monsters;
  COMPONENT(UITutorialWelcomeScreen, Screen, FIELDS(places, trainer, eye) INJECTED(m_userData, m_model))
};
