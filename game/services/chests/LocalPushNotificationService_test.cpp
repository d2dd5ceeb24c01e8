#include "game/services/chests/LocalPushNotificationService.h"

#include "engine/device/Prefs.h"
#include "engine/testing/Await.h"
#include "engine/testing/Testing.h"
#include "game/data/MainMenuManager.h"
#include "game/services/device/FakeLocalNotifications.h"

namespace {
struct PushNotificationTest : testing::Test {
  UserData player;
  Owned<FakeLocalNotifications> device;
  Owned<LocalPushNotificationService> service;

  PushNotificationTest() {
    Prefs().RemoveAll();
    Clock().Set(*DateTime::Parse("2026-05-01T12:00:00Z"));
    Start();
  }
  ~PushNotificationTest() override { Clock().Reset(); }
  void Start() {
    device = Make<FakeLocalNotifications>();
    service = Make<LocalPushNotificationService>();
    Injector injector("test");
    injector.BindAs<ILocalNotifications>(device.Get());
    injector.Bind(&player);
    injector.Inject(*service);
    service->Initialize();
    Shown();
  }
  static DateTime In(double minutes) { return Clock().LocalNow() + TimeSpan::Minutes(minutes); }
  /// When the device will show its notifications, in minutes from now.
  std::vector<double> Shown() {
    std::vector<double> minutes;
    for (const PendingNotification& pending : Await(device->GetPending()))
      minutes.push_back((pending.date - Clock().Now()).TotalMinutes());
    return minutes;
  }
};
using Minutes = std::vector<double>;
}  // namespace

TEST_F(PushNotificationTest, OneOfAKindIsPendingAndEveryChestHasItsOwn) {
  service->AddChestNotification("a", In(1));
  service->AddChestNotification("b", In(2));
  service->AddEggNotification(In(3));
  service->AddEggNotification(In(4));
  EXPECT_EQ(Shown(), (Minutes{1, 2, 3}));
  service->CancelEggNotification();
  service->CancelEggNotification();
  service->AddEggNotification(In(4));
  service->CancelChestNotification("a");
  EXPECT_EQ(Shown(), (Minutes{2, 4}));
  Clock().Advance(TimeSpan::Minutes(5));
  service->AddEggNotification(In(6));  // the last notification was already shown, so it needn't be cancelled
  EXPECT_EQ(Shown().back(), 6);
}

TEST_F(PushNotificationTest, TheNextStartBringsTheDeviceInLine) {
  service->AddDailyChestNotification(In(1));
  service->AddSeasonEndNotification(In(10));
  Clock().Advance(TimeSpan::Minutes(2));
  Start();
  EXPECT_EQ(Shown(), (Minutes{8}));

  device->Schedule(In(3), {"Not ours", "", "", ""});
  ExpectLog("is not in sync");
  Start();
  EXPECT_EQ(Shown(), (Minutes{8}));
}

TEST_F(PushNotificationTest, NobodyHearsOfAnothersChest) {
  service->AddChestNotification("mine", In(1));
  service->AddChestNotification("theirs", In(2));
  service->AddSeasonEndNotification(In(3));
  player.ChestUnlocking = "mine";
  MainMenuManager::OnAllPlayerDataRetrievedEvent();
  EXPECT_EQ(Shown(), (Minutes{1, 3}));
}
