#include "game/tutorial/states/BattleStates.h"

#include "engine/objects/World.h"
#include "game/battle-view/hud/UIPlayerHUD.h"
#include "game/battle/BattleUtils.h"

namespace {
constexpr int skillsPage = 0, benchPage = 1;
}

Routine BattleState::Play() {
  co_await Until([] { return BattleUtils::GetLocalPlayer(); });  // null after the connection broke, until the lesson begins again
  co_await Teach();
  if (BattleUtils::GetLocalPlayer()) ContinueToNextStep();
}

BattleState::Standstill::Standstill(World& arena, int page)
    : m_battle(BattleUtils::GetLocalPlayer()->Monster()->CurrentBattle()) {
  arena.First<UIPlayerHUD>()->SetActiveTab(page);
  m_battle->FreezeBattle();
  BattleUtils::GetLocalPlayer()->forcedInputEnabled = true;
}

BattleState::Standstill::~Standstill() {
  if (m_battle) m_battle->UnfreezeBattle();
  if (Player* player = BattleUtils::GetLocalPlayer()) player->forcedInputEnabled.reset();
}

BattleState::HandsOff::HandsOff() { BattleUtils::GetLocalPlayer()->forcedInputEnabled = false; }

BattleState::HandsOff::~HandsOff() {
  if (Player* player = BattleUtils::GetLocalPlayer()) player->forcedInputEnabled.reset();
}

Routine BattleState::AwaitTurn() {
  co_await Until([] {
    MonsterController* own = BattleUtils::GetLocalMonster();
    return own && own->CurrentBattle() && own->CurrentBattle()->IsFighting() && own->CurrentStateTag() == StateTags::IDLE;
  });
}

Ref<Object> BattleState::Control(std::string_view path) { return world().First<UIPlayerHUD>()->object->Child(path); }

Ref<Object> BattleState::SkillButton(int slot) {
  for (UISkillButton* button : world().All<UISkillButton>())
    if (button->SkillIndex() == slot) return button->object;
  return {};
}

void BattleState::UseSkill(int slot) {
  if (Player* player = BattleUtils::GetLocalPlayer()) player->DoSkill(slot, 0, true);
}

Routine UseSkillLesson::Teach() {
  co_await AwaitTurn();
  Standstill standstill(world(), skillsPage);
  co_await WaitUntilPlayerClicksButton(SkillButton(skill));
  UseSkill(skill);
}

Routine GoToTeamTab::Teach() {
  co_await AwaitTurn();
  Standstill standstill(world(), skillsPage);
  co_await WaitUntilPlayerClicksButton(Control("Buttons/Team"));
}

Routine DragAndDropMonster::Teach() {
  Standstill standstill(world(), benchPage);
  m_hasChanged = false;
  BattleUtils::GetLocalPlayer()->OnMonsterChangeClientEvent.Connect(this, [this](Player&, int) { m_hasChanged = true; });
  {
    Spotlight dark(utils(), nullptr);
    co_await Say();
  }
  Spotlight light(utils(), Control("Tabs/TeamList/List_Content/TeamElement_InBattle"), Spotlight::Gesture::Drag);
  co_await Until([this] { return m_hasChanged; });
}

Routine UseSkillAtAttack::Teach() {
  World& arena = world();
  float atLeast = seconds;
  {
    HandsOff handsOff;  // a monster that is busy can't dodge
    BattleUtils::GetLocalPlayer()->RestBeforeBlow(atLeast);
    co_await Until([atLeast] {
      Player* player = BattleUtils::GetLocalPlayer();
      return player && player->IsRunAt(atLeast);
    });
  }
  Standstill standstill(arena, skillsPage);
  for (UISkillButton* button : arena.All<UISkillButton>()) {
    if (!button->Skill() || button->Skill()->SkillID() != skillId) continue;
    int slot = button->SkillIndex();
    co_await WaitUntilPlayerClicksButton(button->object);
    UseSkill(slot);
    break;
  }
}

namespace {
/// The slot of a skill with which the player could attack. −1 if there is none, or if the monster hasn't been idle for long.
int ForgottenSkill() {
  constexpr float patience = 6;  // seconds
  Player* player = BattleUtils::GetLocalPlayer();
  MonsterController* own = player ? player->Monster() : nullptr;
  if (!own || !own->CurrentBattle() || !own->CurrentBattle()->IsFighting()) return -1;
  if (own->CurrentStateTag() != StateTags::IDLE || own->TimeInCurrentState() < patience) return -1;
  int slot = 3;
  while (slot >= 0 && !(own->CanUseSkill(slot) && own->GetSkill(slot)->SkillDefinition()->DoesDamage())) slot--;
  return slot;
}
}  // namespace

Routine PostBattle::Teach() {
  while (true) {
    co_await Until([] { return ForgottenSkill() >= 0; });
    Ref<Object> wayBack = Control("Buttons/Skills");
    bool isOnBench = wayBack->IsActive();
    Ref<Object> button = isOnBench ? wayBack : SkillButton(ForgottenSkill());
    Spotlight hint(utils(), button, Spotlight::Gesture::Tap, Spotlight::Around::Free);
    co_await Until([=] { return ForgottenSkill() < 0 || wayBack->IsActive() != isOnBench; });
  }
}
