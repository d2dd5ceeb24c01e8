#pragma once
#include "engine/base/Turns.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

class Player;

/// Who fights: name, face, rank and fame, as far as its template has room for them.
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
