#pragma once
#include "engine/ui/Image.h"

class Player;

/// Shows a mark for each monster of a team: whether it lives, is knocked out, or is missing.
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
