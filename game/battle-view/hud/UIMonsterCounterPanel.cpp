#include "game/battle-view/hud/UIMonsterCounterPanel.h"

#include "game/battle/Player.h"

void UIMonsterCounterPanel::Initialize(Player& player) {
  if (m_player) m_player->mMonstersAlive.changed.Disconnect(this);
  m_player = &player;
  player.mMonstersAlive.changed.Connect(this, [this] { Refresh(); });
  Refresh();
}

void UIMonsterCounterPanel::Refresh() {
  for (size_t i = 0; i < MonsterMarkers.size(); i++) {
    Image& marker = *MonsterMarkers[i];
    bool exists = int(i) < m_player->TotalMonstersInTeam();
    if (exists) marker.SetSprite(int(i) < m_player->mMonstersAlive ? aliveSprite : defeatedSprite);
    marker.SetColor(exists ? Colour() : Colour{0, 0, 0, 0.2f});
  }
}
