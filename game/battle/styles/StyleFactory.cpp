#include "game/battle/styles/StyleFactory.h"

#include "game/base/GameConfig.h"
#include "game/battle/Battle.h"
#include "game/battle/ControllerMakers.h"
#include "game/battle/Player.h"
#include "game/battle/monster/MonsterController.h"

namespace {
/// Patient: the turbo is ready when the monster has been on the field for a while.
class BattleTimeStyle : public StyleController {
 public:
  float GetProgress() const override {
    return IsActivated() ? 1 : Clamp01(monster().Data().statistics.timeInCurrentBattle / m_timeToTrigger);
  }

 protected:
  void OnUpdate(float, float) override {
    if (monster().Data().statistics.timeInCurrentBattle < m_timeToTrigger) return;
    ActivateStyle();
    shouldBeUpdated = false;
  }

 private:
  float m_timeToTrigger = GameConfig::PATIENT_STYLE_TIMER;  // seconds on the field
};

/// The turbo is ready when the monster has less than half of its hit points.
class LowHPStyle : public StyleController {
 public:
  float GetProgress() const override {
    if (IsActivated()) return 1;
    return monster().MaxHP() > 0 ? Clamp01(1 - (monster().HPShare() - m_threshold) / (1 - m_threshold)) : 0;
  }

 protected:
  void OnUpdate(float, float) override {
    if (monster().MaxHP() <= 0 || monster().HPShare() >= m_threshold) return;
    ActivateStyle();
    shouldBeUpdated = false;
  }

 private:
  static constexpr float m_threshold = 0.5f;
};

/// Impatient: the turbo is ready at once, but only at the beginning of the battle.
class ImpatientStyle : public StyleController {
 public:
  float GetProgress() const override { return IsEarly() ? 1 : 0; }

 protected:
  void OnInit() override {
    if (IsEarly()) ActivateStyle();
  }
  void OnUpdate(float, float) override {
    if (IsEarly()) return;
    DeactivateStyle();
    shouldBeUpdated = false;
  }

 private:
  bool IsEarly() const { return monster().CurrentBattle()->CurrentBattleTime() < 10; }
};

/// The turbo is ready when an enemy was knocked out.
class VictoriousStyle : public StyleController {
 protected:
  void OnInit() override {
    for (MonsterController* enemy : monster().CurrentBattle()->GetEnemies(monster()))
      enemy->MonsterDiedEvent.Connect(this, [this] { ActivateStyle(); });
  }
};

/// The turbo is ready when three monsters of the team are knocked out.
class TeamMateStyle : public StyleController {
 protected:
  void OnInit() override {
    const MonsterTeamInBattle& team = monster().OwnerPlayer()->MonsterTeam();
    int down = team.GetNumMonsters() - team.NumMonstersAlive();
    if (down >= 3 && !monster().Data().statistics.turboUsed) ActivateStyle();
  }
};

template <class T> Owned<StyleController> NewStyle() { return Make<T>(); }

const ControllerMakers<StyleController>& AllStyles() {
  static const ControllerMakers<StyleController> makers = {
      {"Default", NewStyle<StyleController>},         {"BattleTimeStyle", NewStyle<BattleTimeStyle>},
      {"LowHPStyle", NewStyle<LowHPStyle>},           {"ImpatientStyle", NewStyle<ImpatientStyle>},
      {"VictoriousStyle", NewStyle<VictoriousStyle>}, {"TeamMateStyle", NewStyle<TeamMateStyle>}};
  return makers;
}
}  // namespace

std::vector<ControllerClass> StyleClasses() { return ClassesOf(AllStyles()); }

Owned<StyleController> CreateStyle(std::string_view className) {
  return MakeController(AllStyles(), className, "Unsupported Stance Type: ");
}

Owned<StyleController> CreateStyle(int styleId, const DefinitionTables& tables) {
  if (styleId == -1) return CreateStyle("");
  if (const BattleStyleDef* def = tables.BattleStyleDefs[styleId]) return CreateStyle(def->name);
  LogError("Unsupported Stance Type: {}", styleId);
  return {};
}
