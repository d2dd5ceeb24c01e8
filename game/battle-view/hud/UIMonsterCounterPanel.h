#pragma once
#include "engine/ui/Image.h"

class Player;

/// A mark for each monster of a team: who stands, who has fallen, whom it lacks.
class UIMonsterCounterPanel : public Component {
 public:
  void Initialize(Player& player);

 private:
  void Refresh();
  std::vector<Ref<Image>> MonsterMarkers;
  Asset<Sprite> aliveSprite, defeatedSprite;
  Ref<Player> m_player;
  COMPONENT(UIMonsterCounterPanel, Component, FIELDS(MonsterMarkers, aliveSprite, defeatedSprite))
};
