#pragma once
#include <map>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

class Player;
struct DamageEventData;

/// Tells who has lost what decided it, and what to try next time. It watches the whole battle for that.
class UIDefeatReason : public Component {
 public:
  void Watch(Player& player, Player& opponent);
  /// False when nothing was seen that would explain it. `isTimeUp`: the player's monsters still stood.
  bool Show(bool isTimeUp = false);

 private:
  struct Blows {
    int interrupted = 0, taken = 0;  // casts; hit points
  };
  void OnOwnMonster(const DamageEventData& event);
  void OnTheirMonster(const DamageEventData& event);
  void Tell(int skill, const std::string& text);

  Ref<Image> picture;
  Ref<Label> text;
  Asset<Sprite> clock;
  std::map<int, Blows> m_blows;    // by the opponent's skill
  int m_missed = 0, m_struck = 0;  // own attacks
  COMPONENT(UIDefeatReason, Component, FIELDS(picture, text, clock))
};
