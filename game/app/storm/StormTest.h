#pragma once
#include "engine/ui/driver/SeenObjects.h"
#include "game/app/ClientTest.h"
#include "game/app/storm/CompanionTest.h"
#include "game/app/storm/StormNetTest.h"
#include "game/services/device/FakePhoneStore.h"

/// The whole client and its servers in one process and on one clock, with a player who does anything, in a world where anything
/// fails. One seed is one run; docs/checklists.md says how to extend it.
struct StormTest : ClientTest, testing::WithParamInterface<int> {
  Random random{uint64_t(GetParam())};
  const bool isBeginner = GetParam() % 4 == 3;  // in the tutorial when the storm begins
  const bool isVeteran = GetParam() % 4 == 1;   // has nearly everything
  std::unique_ptr<StormNet> net;
  Owned<Companion> companion;
  Owned<SocialClient> otherPhone;                        // of the same player
  const float longestPeace = GetParam() % 2 ? 50 : 200;  // seconds between two blows
  double nextBlow = 0;                                   // none before the storm and long after it
  double startBegan = 0;                                 // of the client's present run, in real time
  double lastLook = 0, lastChoice = 0;                   // when there was last something to do, in real time
  std::string me;                                        // who has logged out has no device until the next start
  std::string chosen;                                    // the teams when the last run ended; empty when that isn't certain
  bool isKilled = false;
  bool hasSpoiltFile = false;           // which may be read at any later moment
  bool wasSpoilt = false;               // some answers were: the client knows better after its next start
  std::vector<std::string> complaints;  // of the log
  int logSink = 0;

  StormTest();
  ~StormTest() override;

  // The program and its servers, frame by frame: Storm_test.cpp.
  void OpenServers();
  void StartProgram();
  void KillProgram();
  bool FramesUntil(const std::function<bool()>& condition, double seconds);
  LocalPlayer& Me() {
    if (LocalPlayer* found = localWorld->backend.players.FindIf([](auto& player) { return !player.devices.empty(); }))
      me = found->id;
    return *localWorld->backend.players.Find(me);
  }
  static bool IsGuided() {
    return ProjectContext::Exists() && ProjectContext::Instance().injector().Get<UserData>()->IsInTheTutorial();
  }

  // What befalls them: Blows_test.cpp.
  void Strike();
  void Calm();
  void Crash();
  void SpoilFile();
  void PlayElsewhere();
  void GiveSomething();
  void GiveEverything();
  void SetStoreMood(FakePhoneStore::Mood mood);
  void Sleep(double seconds);
  void SetClock(TimeSpan ahead);
  void Bewitch();

  // The player: Player_test.cpp.
  void Do(const std::string& script);
  void Act();
  void RunErrand();
  std::vector<SeenObject> AllIn(const std::string& place);
  std::string AnyIn(const std::string& place);
  void Drag(const std::string& from, const std::string& to);
  void AnswerAlert();
  bool FollowsGuide();
  bool ComesHome();

  // What must hold: Books_test.cpp.
  void ExpectAWayOn();
  std::string Choices();
  void ExpectPossessions();
  void CompareBooks();
  void ExpectTheTruth();
};

/// A press there would reach it.
bool CanBeTapped(const SeenObject& seen);
bool CanTap(const char* name);
/// Two popups may have buttons of one name.
std::string PathOf(const Object& object);
