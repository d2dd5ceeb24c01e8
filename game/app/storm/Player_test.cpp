#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/App.h"
#include "engine/ui/driver/Driver.h"
#include "game/app/storm/HabitsTest.h"
#include "game/app/storm/StormTest.h"

bool CanBeTapped(const SeenObject& seen) {
  std::vector<Object*> hits = Hits(seen.pixels.center());
  Object* receiver = ReceiverOf(seen.object);
  return receiver && !hits.empty() && ReceiverOf(hits[0]) == receiver;
}

bool CanTap(const char* name) { return std::ranges::any_of(SeenObjects(name), CanBeTapped); }

std::string PathOf(const Object& object) { return object.parent() ? PathOf(*object.parent()) + "/" + object.name : object.name; }
void StormTest::Do(const std::string& script) {
  LogInfo("--- {:.1f} {}", Time().real, script);
  Driver driver(client, ReadDriveScript(script, "the storm"));
  Task<> playing = driver.Run();
  FramesUntil([&] { return playing.Done(); }, 60);
  if (App().QuitAsked()) KillProgram(), StartProgram();
}

void StormTest::Act() {
  std::vector<const Habit*> possible;
  for (const Habit& habit : habits)
    if (!*habit.sees || !SeenObjects(habit.sees).empty()) possible.insert(possible.end(), size_t(habit.weight), &habit);
  std::string does = possible[size_t(random.Whole(0, int(possible.size()) - 1))]->does;
  if (does.starts_with("random")) does += " " + std::to_string(random.Whole(1, 1'000'000));
  Do(does);
}

/// Waits for something in a place that can be tapped, and gives all of it.
std::vector<SeenObject> StormTest::AllIn(const std::string& place) {
  std::vector<SeenObject> found;
  FramesUntil(
      [&] {
        for (const SeenObject& seen : SeenObjects())
          if (seen.object->parent() && PathOf(*seen.object->parent()).ends_with(place) && CanBeTapped(seen))
            found.push_back(seen);
        return !found.empty();
      },
      3);
  return found;
}

std::string StormTest::AnyIn(const std::string& place) {
  std::vector<SeenObject> choice = AllIn(place);
  return choice.empty() ? place : PathOf(*choice[size_t(random.Whole(0, int(choice.size()) - 1))].object);
}

/// Drags anything in one place onto anything in another. Meanwhile something may fail.
void StormTest::Drag(const std::string& from, const std::string& to) {
  std::vector<SeenObject> cards = AllIn(from), targets = AllIn(to);
  if (cards.empty() || targets.empty()) return;
  Vec2 start = cards[size_t(random.Whole(0, int(cards.size()) - 1))].pixels.center();
  Vec2 end = targets[size_t(random.Whole(0, int(targets.size()) - 1))].pixels.center();
  LogInfo("--- {:.1f} drag {} {}", Time().real, from, to);
  constexpr int steps = 4;
  client.input.Press(start);
  for (int step = 1; step <= steps; step++) {
    FramesUntil([] { return false; }, 0.1);
    client.input.Move(glm::mix(start, end, float(step) / steps));
  }
  FramesUntil([] { return false; }, random.Whole(0, 3) ? 0.1 : 2);
  client.input.Release(end);
  FramesUntil([] { return false; }, 0.2);
}

void StormTest::RunErrand() {
  std::string errand = errands[random.Whole(0, int(std::size(errands)) - 1)];
  for (std::string_view word : Split(errand, ' ')) {
    std::string step(word);
    if (size_t sign = step.find('>'); sign != step.npos) {
      Drag(step.substr(0, sign), step.substr(sign + 1));
      continue;
    }
    if (size_t sign = step.find('='); sign != step.npos) {
      Do("type " + step.substr(0, sign) + " " + step.substr(sign + 1));
      continue;
    }
    if (step.ends_with("/?")) step = AnyIn(step.substr(0, step.size() - 2));
    Do("may " + step);
  }
}

void StormTest::AnswerAlert() {
  lastChoice = Time().real;
  WaitingAlert alert = WaitingAlerts().front();
  WaitingAlerts().erase(WaitingAlerts().begin());
  alert.answer.Set(random.Whole(0, int(alert.buttons.size()) - 1));
}

/// Does what the tutorial's guide shows. False if she shows nothing that needs a special action.
bool StormTest::FollowsGuide() {
  constexpr const char* lit =
      "MonsterTeamNavButton Place1 Place2 LevelUpButton CustomizationButton First/Roll BoxSlot_1 EggSlot BattleButton "
      "BattleScreenNavButton WardrobeButton f_cap_red m_cap_red Buttons/Team Skill1 Skill2 Skill3";
  constexpr const char* free =
      "Accept StartButton TutorialMatchmakingScreen/BattleButton ReRollConfirmationPopup/Roll Keep EggHatchWindow "
      "MonsterLevelUpWindow BoxSlot_1 EggSlot";
  auto sees = [](const char* name) { return !SeenObjects(name).empty(); };
  if (!WaitingAlerts().empty() || CanTap("ChestOpenWindow") || (CanTap("Close") && !sees("ReRollConfirmationPopup")))
    return false;
  if (sees("Drag")) return Do("drag TeamElement_InBattle DamageInfos/MyNumbers"), true;
  if (sees("CharacterCreationScreen")) return Do("type Nick Mika\npause 3\nmay Next"), true;
  if (sees("Bubble/GoOn")) return Do("tap Bubble"), true;
  if (sees("Skill1") && !sees("Dark")) return Do("until End/Leave 15 Skill1 Skill2"), true;
  for (std::string_view way : Split(sees("Dark") ? lit : free, ' '))
    if (CanTap(std::string(way).c_str())) return Do("may " + std::string(way)), true;
  return false;
}

/// Plays until the home screen is reached. New players finish the tutorial on the way.
bool StormTest::ComesHome() {
  auto isHome = [] {
    return MainMenuManager::DataRetrieved && WaitingAlerts().empty() && CanTap("BattleButton") && !IsGuided() &&
           SeenObjects("Tutorial/Above").empty();
  };
  constexpr const char* ways[] = {"End/Leave",
                                  "Content/Open",
                                  "Keep",
                                  "Stay",
                                  "MonsterLevelUpWindow",
                                  "MonsterEvolutionWindow",
                                  "Cancel",
                                  "Close",
                                  "Accept",
                                  "ChestOpenWindow",
                                  "BattleScreenNavButton",
                                  "Back",
                                  "Skill1"};
  for (double end = Time().real + (isBeginner ? 3000 : 300); Time().real < end;) {
    if (!FramesUntil([&] { return !isHome(); }, 4)) return true;
    if (FramesUntil(isHome, 2)) continue;
    if (isBeginner && IsGuided() && FollowsGuide()) continue;
    std::string way = "back";
    for (size_t i = std::size(ways); i-- > 0;)
      for (const SeenObject& seen : SeenObjects(ways[i]))
        if (CanBeTapped(seen)) way = "may " + PathOf(*seen.object);
    Do(way);
  }
  LogInfo("--- instead of the home screen, this shows:\n{}", SeenTree());
  return false;
}
