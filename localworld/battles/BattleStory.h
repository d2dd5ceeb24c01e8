#pragma once
#include <functional>

#include "localworld/battles/BattleRoom.h"

/// Tells what happens in a battle, blow by blow. A line says at which second, who, and what.
class BattleStory : public Owner {
 public:
  using Teller = std::function<void(const std::string& line)>;
  /// By default the log is told, by the logger "Battle".
  explicit BattleStory(BattleRoom& room, Teller teller = {});

 private:
  void Follow(MonsterController& monster);
  void Tell(const std::string& what);
  void TellDamage(const MonsterController& monster, const DamageEventData& event);
  void TellBuff(const BuffControllerBase& buff, std::string_view change);

  Ref<Battle> m_battle;
  Teller m_teller;
};
