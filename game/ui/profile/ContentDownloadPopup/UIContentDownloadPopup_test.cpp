#include "game/ui/profile/ContentDownloadPopup/UIContentDownloadPopup.h"

#include "engine/base/Threads.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/profile/classes.h"

TEST(ContentDownloadPopups, NeverGoBackWithinADownloadAndGoHalfASecondAfterIt) {
  struct : Owner, IDownloadProgressReporter {
    float progress = 0;
    float GetDownloadProgress() const override { return progress; }
  } download;
  Client client;
  SampleMenu::Prepare();
  RegisterProfileScreens();
  SampleMenu menu;
  Object& popup = menu.Show("ContentDownloadPopup");
  menu.injector().Get<UIContentDownloadPopupModel>()->m_downloadProgressReporter = &download;
  auto wait = [&](int frames) {
    for (int i = 0; i < frames; i++) {
      WaitForWorkers();
      client.world.Frame(0.1);
    }
  };
  auto shownAt = [&](float progress) {
    download.progress = progress;
    wait(1);
    return popup.Find("Progress")->Find("Text")->Get<Label>()->text();
  };
  popup.Get<UIContentDownloadPopup>()->StartDownload();
  EXPECT_EQ(shownAt(0.4f), "40.00%");
  EXPECT_EQ(shownAt(0.3f), "40.00%");
  popup.Get<UIContentDownloadPopup>()->StartDownload();
  EXPECT_EQ(shownAt(0.1f), "10.00%") << "another one";
  GameEvents().OnContentUpdated();
  wait(3);
  EXPECT_TRUE(menu.popups().CurrentPopup());
  wait(10);
  EXPECT_FALSE(menu.popups().CurrentPopup());
}
