#pragma once
#include "engine/base/Turns.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

class Player;

/// Shows a player's name, portrait, rank and fame. Some templates have only a part of these.
class UIBattlePlayerInfoPanel : public Component {
 public:
  void Initialize(Player& player);

 private:
  void Show();
  Task<> ShowPortrait(Latest::Ticket newest);
  Ref<Label> playerNameText, fameText;
  Ref<Image> rankIconImage, trainerAvatarImage;
  Ref<Player> m_player;
  Latest m_portraits;
  COMPONENT(UIBattlePlayerInfoPanel, Component, FIELDS(playerNameText, fameText, rankIconImage, trainerAvatarImage))
};
