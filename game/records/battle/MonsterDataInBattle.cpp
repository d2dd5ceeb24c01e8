#include "game/records/battle/MonsterDataInBattle.h"

void WriteValue(ByteWriter& writer, const AttributeLevels& in) { writer.Write(WriteJson(in).Text()); }

void ReadValue(ByteReader& reader, AttributeLevels& out) {
  auto text = reader.Read<std::string>();
  out.clear();
  if (text.empty()) return;
  Findings wrong = ReadJson(text, out);
  if (!wrong.Empty()) throw WireFailure("bad attribute levels: " + wrong.Text());
}

MonsterDataInBattle::MonsterDataInBattle(const MonsterDef& race) : MonsterSkinDataActive(race.monsterRaceID) {
  monsterRaceID = race.monsterRaceID;
  nickName = race.name;
  raceOrder = race.raceOrder;
}

MonsterDataInBattle MonsterDataInBattle::ForNewBattle(const MonsterDataInBattle& other) {
  MonsterDataInBattle copy;
  copy.monsterRaceID = other.monsterRaceID;
  copy.nickName = other.nickName;
  copy.monsterUID = other.monsterUID;
  copy.maxHP = other.maxHP;
  copy.maxMP = other.maxMP;
  copy.curHP = other.curHP;
  copy.curMP = other.curMP;
  copy.level = other.level;
  copy.energyRecover = other.energyRecover;
  for (int slot = 0; slot < 4; slot++) copy.SetSkill(slot, other.GetSkill(slot));
  copy.styleID = other.styleID;
  copy.MonsterSkinDataActive = other.MonsterSkinDataActive;
  copy.attributeLevels = other.attributeLevels;
  return copy;
}

MonsterBattleLogData MonsterDataInBattle::GetLogData() const {
  float share = maxHP > 0 ? float(curHP) / float(maxHP) : 0;
  return {ParseNumber<int>(monsterRaceID).value_or(0), level, share};
}
