#include "game/testscenes/panels/ChestTest.h"

void ChestTest::OnStart() {
  fakeUserData = Make<UserData>();
  for (const char* race : {"1", "15", "9", "20", "21", "5", "7", "3", "12", "8", "13", "11"}) {
    auto monster = std::make_shared<MonsterData>();
    bool isFirst = fakeUserData->MonsterPool.empty();
    monster->monsterUID = "test" + std::to_string(fakeUserData->MonsterPool.size() + 1);
    monster->monsterRaceID = race;
    monster->level = isFirst ? 1 : 6;
    monster->totalCandy = isFirst ? 10 : 140;
    monster->SelectedSkinData = MonsterSkinData(race);
    fakeUserData->MonsterPool.push_back(monster);
  }
  fakeReward.success = true;
  fakeReward.Gold = 100;
  fakeReward.Gems = 123;
  fakeReward.RainbowStones = 2;
  fakeReward.Candy = {{"test1", 10}, {"test2", 18}};
}
