#pragma once
#include <map>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

class Player;
struct DamageEventData;

/// Tells a player who has lost what decided the battle, and what to try next time. For this it watches the whole battle.
class UIDefeatReason : public Component {
 public:
  void Watch(Player& player, Player& opponent);
  /// False if it has seen nothing that explains the defeat. `isTimeUp` says that the time was over while the player still had
  /// monsters.
  bool Show(bool isTimeUp = false);

 private:
  struct Blows {
    int interrupted = 0, taken = 0;  // how many casts were interrupted, and how many hit points were lost
  };
  void OnOwnMonster(const DamageEventData& event);
  void OnTheirMonster(const DamageEventData& event);
  void Tell(int skill, const std::string& text);

  Ref<Image> picture;
  Ref<Label> text;
  Asset<Sprite> clock;
  std::map<int, Blows> m_blows;    // by the id of the opponent's skill
  int m_missed = 0, m_struck = 0;  // how many of the player's attacks missed and hit
  COMPONENT(UIDefeatReason, Component, FIELDS(picture, text, clock))
};
