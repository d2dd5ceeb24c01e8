#include "engine/device/Alert.h"
#include "engine/device/Prefs.h"
#include "engine/testing/Await.h"
#include "engine/testing/Testing.h"
#include "game/services/device/FakeLocalNotifications.h"
#include "game/services/device/FakeRewardedAds.h"

namespace {
struct DeviceServices : testing::Test {
  DateTime now = *DateTime::Parse("2026-05-01T12:00:00Z");
  DeviceServices() {
    Prefs().RemoveAll();
    Clock().Set(now);
  }
  ~DeviceServices() {
    Clock().Reset();
    WaitingAlerts().clear();
  }
  static void Frames(int count) {
    while (count--) MainLoop::Get().RunFrame(0.5);
  }
};

std::vector<std::string> Titles(ILocalNotifications& notifications) {
  std::vector<std::string> titles;
  for (const PendingNotification& pending : Await(notifications.GetPending())) titles.push_back(pending.content.title);
  return titles;
}
}  // namespace

TEST_F(DeviceServices, KeepNotificationsOverRunsUntilTheirTime) {
  DateTime chestDate = (now + TimeSpan{12'345'678'901}).ToLocal();
  {
    Owned<FakeLocalNotifications> notifications = Make<FakeLocalNotifications>();
    notifications->Schedule(now + TimeSpan::Minutes(1), {"Egg", "It hatches.", "", ""});
    notifications->Schedule(chestDate, {"Chest", "It is open.", "", ""});
    notifications->Cancel(notifications->Schedule(now + TimeSpan::Minutes(2), {"Daily", "", "", ""}));
    EXPECT_EQ(Titles(*notifications), (std::vector<std::string>{"Egg", "Chest"}));
  }
  Clock().Advance(TimeSpan::Minutes(5));
  Owned<FakeLocalNotifications> notifications = Make<FakeLocalNotifications>();
  std::vector<PendingNotification> pending = Await(notifications->GetPending());
  ASSERT_EQ(pending.size(), 1u);
  EXPECT_EQ(pending[0].date, chestDate);

  Clock().Set(chestDate);
  Frames(2);
  EXPECT_EQ(LoggedLines().back(), "Notification: Chest - It is open.");
  EXPECT_TRUE(Titles(*notifications).empty());
}

TEST_F(DeviceServices, EndEachShownAdvertisementInOneEvent) {
  Owned<FakeRewardedAds> ads = Make<FakeRewardedAds>();
  std::string events;
  ads->Completed.Connect(*ads, [&] { events += "completed "; });
  ads->Skipped.Connect(*ads, [&] { events += "skipped "; });
  ads->Initialize();
  ads->Show();  // no advertisement has been loaded yet
  EXPECT_EQ(events, "");
  Frames(1);
  EXPECT_EQ(events, "skipped ");

  for (int button : {0, 1, -1}) {
    ads->Load();
    Frames(2);
    ASSERT_TRUE(ads->IsReady());
    ads->Show();
    Frames(1);
    ASSERT_EQ(WaitingAlerts().size(), 1u);
    if (button >= 0) WaitingAlerts().front().answer.Set(button);
    WaitingAlerts().clear();
    Frames(1);
  }
  EXPECT_EQ(events, "skipped completed skipped skipped ");
}
