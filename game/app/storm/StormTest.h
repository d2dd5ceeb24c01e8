#pragma once
#include "engine/ui/driver/SeenObjects.h"
#include "game/app/ClientTest.h"
#include "game/app/storm/CompanionTest.h"
#include "game/app/storm/StormNetTest.h"
#include "game/services/device/FakePhoneStore.h"

/// Runs the whole client and its servers in one process, with a player who does anything, while everything may fail. Each seed is
/// one run. docs/checklists.md says how to extend this.
struct StormTest : ClientTest, testing::WithParamInterface<int> {
  Random random{uint64_t(GetParam())};
  const bool isBeginner = GetParam() % 4 == 3;  // begins in the tutorial
  const bool isVeteran = GetParam() % 4 == 1;   // has nearly everything
  std::unique_ptr<StormNet> net;
  Owned<Companion> companion;
  Owned<SocialClient> otherPhone;                        // another device of the same player
  const float longestPeace = GetParam() % 2 ? 50 : 200;  // seconds between two failures
  double nextBlow = 0;                                   // real time; 0 if nothing is to fail
  double startBegan = 0;                                 // real time at which the client's present run has begun
  double lastLook = 0, lastChoice = 0;                   // real time of the last check, and when there was last something to do
  using Wait = std::pair<Ref<Object>, double>;
  std::vector<Wait> waits;  // what turns while something is loading, and since when in real time
  std::string me;           // the player's id, which is also needed after a logout
  std::string chosen;       // the teams at the end of the last run; empty if they aren't certain
  bool isKilled = false;
  bool isReady = false;                 // whether the client had the player's data when that was last checked
  bool hasSpoiltFile = false;           // the client may read the file at any later time
  bool wasSpoilt = false;               // the client may have wrong data until its next start
  std::vector<std::string> complaints;  // unexpected lines of the log
  int logSink = 0;

  StormTest();
  ~StormTest() override;

  // These run the program and its servers. They are in Storm_test.cpp.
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

  // These let something fail. They are in Blows_test.cpp.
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

  // These are what the player does. They are in Player_test.cpp.
  void Do(const std::string& script);
  void Act();
  void RunErrand();
  std::vector<SeenObject> AllIn(const std::string& place);
  std::string AnyIn(const std::string& place);
  void Drag(const std::string& from, const std::string& to);
  void AnswerAlert();
  bool FollowsGuide();
  bool ComesHome();

  // These check what must always be true. They are in Books_test.cpp.
  void ExpectEndOfWaits();
  void ExpectAWayOn();
  std::string Choices();
  /// No start changes the player's teams.
  void CompareChoices();
  void ExpectPossessions();
  void CompareBooks();
  void ExpectTheTruth();
};

/// Whether a tap at its place would reach it.
bool CanBeTapped(const SeenObject& seen);
bool CanTap(const char* name);
/// Gives the whole path, as two popups may have buttons with the same name.
std::string PathOf(const Object& object);
