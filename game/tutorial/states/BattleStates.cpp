#include "game/tutorial/states/BattleStates.h"

#include "engine/objects/World.h"
#include "game/battle-view/hud/UIPlayerHUD.h"
#include "game/battle/BattleUtils.h"

namespace {
constexpr int skillsPage = 0, benchPage = 1;
}

Routine BattleState::Play() {
  Wait player = Until([] { return BattleUtils::GetLocalPlayer(); });  // gone with a lost line, until the lesson begins anew
  co_await player;
  Routine lesson = Teach();
  co_await lesson;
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
  Wait wait = Until([] {
    MonsterController* own = BattleUtils::GetLocalMonster();
    return own && own->CurrentBattle() && own->CurrentBattle()->IsFighting() && own->CurrentStateTag() == StateTags::IDLE;
  });
  co_await wait;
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
  Routine turn = AwaitTurn();
  co_await turn;
  Standstill standstill(world(), skillsPage);
  Routine clicked = WaitUntilPlayerClicksButton(SkillButton(skill));
  co_await clicked;
  UseSkill(skill);
}

Routine GoToTeamTab::Teach() {
  Routine turn = AwaitTurn();
  co_await turn;
  Standstill standstill(world(), skillsPage);
  Routine clicked = WaitUntilPlayerClicksButton(Control("Buttons/Team"));
  co_await clicked;
}

Routine DragAndDropMonster::Teach() {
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
}

Routine UseSkillAtAttack::Teach() {
  World& arena = world();
  float atLeast = seconds;
  {
    HandsOff handsOff;  // whoever is busy can't dodge
    BattleUtils::GetLocalPlayer()->RestBeforeBlow(atLeast);
    Wait wait = Until([atLeast] {
      Player* player = BattleUtils::GetLocalPlayer();
      return player && player->IsRunAt(atLeast);
    });
    co_await wait;
  }
  Standstill standstill(arena, skillsPage);
  for (UISkillButton* button : arena.All<UISkillButton>()) {
    if (!button->Skill() || button->Skill()->SkillID() != skillId) continue;
    int slot = button->SkillIndex();
    Routine clicked = WaitUntilPlayerClicksButton(button->object);
    co_await clicked;
    UseSkill(slot);
    break;
  }
}

namespace {
/// The first button that would strike now; -1 while there is no time to lose, or nothing to do.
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
    Wait forgotten = Until([] { return ForgottenSkill() >= 0; });
    co_await forgotten;
    Ref<Object> wayBack = Control("Buttons/Skills");
    bool isOnBench = wayBack->IsActive();
    Ref<Object> button = isOnBench ? wayBack : SkillButton(ForgottenSkill());
    Spotlight hint(utils(), button, Spotlight::Gesture::Tap, Spotlight::Around::Free);
    Wait remembered = Until([=] { return ForgottenSkill() < 0 || wayBack->IsActive() != isOnBench; });
    co_await remembered;
  }
}
