#include "game/tutorial/states/BattleStates.h"

#include "engine/objects/World.h"
#include "game/battle-view/hud/UIPlayerHUD.h"
#include "game/battle/BattleUtils.h"

namespace {
constexpr int skillsPage = 0, benchPage = 1;
}

BattleState::Standstill::Standstill(World& arena, int page) : m_battle(arena.First<Battle>()) {
  arena.First<UIPlayerHUD>()->SetActiveTab(page);
  m_battle->FreezeBattle();
  BattleUtils::GetLocalPlayer()->forcedInputEnabled = true;
}

BattleState::Standstill::~Standstill() {
  if (m_battle) m_battle->UnfreezeBattle();
  if (Player* player = BattleUtils::GetLocalPlayer()) player->forcedInputEnabled.reset();
}

Routine BattleState::AwaitTurn() {
  World& arena = world();
  Wait wait = Until([&arena] {
    Battle* battle = arena.First<Battle>();
    Player* player = battle && battle->IsFighting() ? BattleUtils::GetLocalPlayer() : nullptr;
    return player && player->Monster() && player->Monster()->CurrentStateTag() == StateTags::IDLE;
  });
  co_await wait;
}

Ref<Object> BattleState::Control(std::string_view path) { return world().First<UIPlayerHUD>()->object->Child(path); }

Routine UseSkillLesson::Play() {
  Routine turn = AwaitTurn();
  co_await turn;
  Standstill standstill(world(), skillsPage);
  Ref<Object> button = world().First<UISkillButton>()->object->parent()->Child(size_t(skill));
  Routine clicked = WaitUntilPlayerClicksButton(button);
  co_await clicked;
  BattleUtils::GetLocalPlayer()->DoSkill(skill, 0, true);
  ContinueToNextStep();
}

Routine GoToTeamTab::Play() {
  Routine turn = AwaitTurn();
  co_await turn;
  Standstill standstill(world(), skillsPage);
  Routine clicked = WaitUntilPlayerClicksButton(Control("Buttons/Team"));
  co_await clicked;
  ContinueToNextStep();
}

Routine DragAndDropMonster::Play() {
  Standstill standstill(world(), benchPage);
  m_hasChanged = false;
  BattleUtils::GetLocalPlayer()->OnMonsterChangeClientEvent.Connect(this, [this](Player&, int) { m_hasChanged = true; });
  {
    Spotlight dark(utils(), nullptr);
    Routine said = Say();
    co_await said;
  }
  Spotlight light(utils(), Control("Tabs/TeamList/List_Content/TeamElement_InBattle"), Spotlight::Gesture::Drag);
  Wait wait = Until([this] { return m_hasChanged; });
  co_await wait;
  ContinueToNextStep();
}

Routine UseSkillAtAttack::Play() {
  World& arena = world();
  float atLeast = seconds;
  Wait wait = Until([&arena, atLeast] {
    Player* player = BattleUtils::GetLocalPlayer();
    MonsterController* own = player ? player->Monster() : nullptr;
    MonsterController* enemy = own ? arena.First<Battle>()->GetFirstEnemy(*own) : nullptr;
    return enemy && enemy->CurrentStateTag() == StateTags::MOVE && enemy->TimeInCurrentState() >= atLeast &&
           own->CurrentStateTag() == StateTags::IDLE;
  });
  co_await wait;
  Standstill standstill(arena, skillsPage);
  for (UISkillButton* button : arena.All<UISkillButton>()) {
    if (!button->Skill() || button->Skill()->SkillID() != skillId) continue;
    int slot = button->SkillIndex();
    Routine clicked = WaitUntilPlayerClicksButton(button->object);
    co_await clicked;
    BattleUtils::GetLocalPlayer()->DoSkill(slot, 0, true);
    break;
  }
  ContinueToNextStep();
}
