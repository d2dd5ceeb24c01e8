#pragma once
#include "game/figures/trainer/Character.h"

/// Shows how a bot with this name and fame looks. The key Space dresses the trainer.
class BotVisualsGeneratorTests : public Component {
 public:
  void PreviewVisuals();

 protected:
  void OnStart() override;
  void OnUpdate(float) override;

 private:
  std::string m_botName;
  int m_botFame = 0;
  Ref<Character> m_character;
  COMPONENT(BotVisualsGeneratorTests, Component, FIELDS(m_botName, m_botFame, m_character))
};
