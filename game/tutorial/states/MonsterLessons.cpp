#include "game/tutorial/states/MonsterLessons.h"

#include <algorithm>

#include "game/base/GameEvents.h"
#include "game/data/ShopElements.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/monsters/TeamEditorScreen/UIMonsterElementPanel.h"

std::shared_ptr<MonsterData> MonsterLesson::Pupil() const {
  auto isOne = [this](auto& monster) { return AreOfOneLine(monster->monsterRaceID.text(), race); };
  auto found = std::ranges::find_if(m_userData->MonsterPool, isOne);
  return race.empty() || found == m_userData->MonsterPool.end() ? m_userData->GetStarter() : *found;
}

Routine SelectMonster::Play() {
  Ref<IScreen> team = co_await Arrival("TeamEditorScreen");
  if (!team) co_return CancelProposal();
  Ref<Object> card;
  for (auto* each : dynamic_cast<Screen&>(*team).object->AllBelow<UIMonsterElementPanel>())
    if (!card && each->Monster() && each->Monster() == Pupil()) card = each->object;
  if (!card) co_return CancelProposal();
  co_await WaitUntilPlayerClicksButton(card);
  ContinueToNextStep();
}

Routine LevelUpMonster::Play() {
  Ref<IScreen> page = co_await Arrival("MonsterInfoScreen");
  if (!page) co_return CancelProposal();
  std::shared_ptr<MonsterData> monster = Pupil();
  int level = monster->level;
  Task<> ended = Next(GameEvents().OnLevelUpWindowEndedEvent);
  co_await WaitUntilPlayerClicksButton(page->GetGameObjectReference("LevelUpButton"));
  co_await EndOfWindow(ended);
  monster->level > level ? ContinueToNextStep() : CancelProposal();
}

Routine RecolorMonster::Play() {
  Ref<IScreen> first = co_await Arrival("MonsterInfoScreen");
  if (!first) co_return CancelProposal();
  Routine turned =
      WaitUntilPlayerClicksButton(m_screenManager->RootScreen()->CurrentChild()->GetGameObjectReference("CustomizationButton"));
  co_await turned;
  Ref<IScreen> page = co_await Arrival("MonsterCustomizationScreen");
  if (!page) co_return CancelProposal();
  int stones = m_userData->RainbowStones();
  Task<> ended = Next(GameEvents().OnMonsterRecolorWindowEndedEvent);
  co_await WaitUntilPlayerClicksButton(page->GetGameObjectReference("First")->Find("Roll"));
  co_await EndOfWindow(ended);
  m_userData->RainbowStones() < stones ? ContinueToNextStep() : CancelProposal();
}
