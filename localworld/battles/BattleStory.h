#pragma once
#include <functional>

#include "localworld/battles/BattleRoom.h"

/// Writes a line for everything that happens in a battle: when it was, who did it, and what it did.
class BattleStory : public Owner {
 public:
  using Teller = std::function<void(const std::string& line)>;
  /// Without `teller` the lines go to the log, by the logger "Battle".
  explicit BattleStory(BattleRoom& room, Teller teller = {});

 private:
  void Follow(MonsterController& monster);
  void Tell(const std::string& what);
  void TellDamage(const MonsterController& monster, const DamageEventData& event);
  void TellBuff(const BuffControllerBase& buff, std::string_view change);

  Ref<Battle> m_battle;
  Teller m_teller;
};
