#include "game/ui/profile/ReportingPopup/UIReportingPopup.h"

#include "engine/base/Threads.h"
#include "engine/device/Files.h"
#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/profile/ReportingPopup/UIReportingWays.h"
#include "game/ui/profile/classes.h"

namespace {
struct Reporting : Owner, IUserReporting {
  bool isReached = false;
  std::vector<UserReport> sent;
  void Configure(UserReportingConfiguration) override {}
  Task<bool> Send(UserReport report) override {
    sent.push_back(std::move(report));
    return DoneTask(bool(isReached));
  }
};
}  // namespace

TEST(ReportingPopups, KeepTheWordsUntilTheyHaveArrived) {
  Client client;
  SampleMenu::Prepare();
  RegisterProfileScreens();
  SampleMenu menu;
  Reporting service;
  menu.injector().BindAs<IUserReporting>(&service);
  ReportingManager manager;
  menu.injector().Inject(manager);
  menu.injector().Bind(&manager);
  Object& popup = menu.Show("ReportingPopup");
  auto type = [&](const char* field, const char* text) { popup.Find(field)->Get<InputField>()->Set(text); };
  auto send = [&] {
    popup.Get<UIReportingPopup>()->OnSubmitButtonClicked();
    for (int i = 0; i < 3; i++) client.world.Frame(0.05);
  };
  type("Summary", "too short");
  type("Description", "An egg hatched, and nothing was in it.");
  type("Email", "robin@example.com");
  send();
  type("Summary", "An empty egg");
  type("Email", "Robin <robin@example.com>");
  send();
  EXPECT_TRUE(service.sent.empty());

  type("Email", "robin@example.com");
  ExpectLog("Error submitting user report");
  send();
  EXPECT_EQ(popup.Find("Summary")->Get<InputField>()->text(), "An empty egg");
  service.isReached = true;
  Files().data.Write("log.txt", "from long ago");
  send();
  EXPECT_EQ(popup.Find("Summary")->Get<InputField>()->text(), "");
  ASSERT_EQ(service.sent.size(), 2u);
  EXPECT_EQ(service.sent[1].Summary, "An empty egg");
  EXPECT_EQ(service.sent[1].Fields.back().Value, "An egg hatched, and nothing was in it.");
  EXPECT_EQ(service.sent[1].Attachments.at(0).FileName, "log.txt");
  EXPECT_NE(service.sent[1].Attachments[0].Data, "from long ago");

  EXPECT_TRUE(manager.CreateAndSendUserReport("Custom", "By itself", "A song that never ends").Get());
  EXPECT_EQ(service.sent.at(2).Summary, "By itself");
  EXPECT_EQ(service.sent[2].Fields.back().Value, "A song that never ends");
}

TEST(ReportingPopups, OpenFromTheKeyboard) {
  Client client;
  SampleMenu::Prepare();
  RegisterProfileScreens();
  SampleMenu menu;
  menu.Show("ReportingPopup");  // opens with its sample data
  menu.CloseAll().Forget();
  auto inject = [&](Object& made) { menu.injector().InjectAllComponents(made); };
  client.world.Instantiate(ReadTemplate("UIReportingWays Ways  UserReportButton=Report\n  Object Report\n"), &menu.menu(),
                           inject);
  auto press = [&](std::initializer_list<KeyCode> keys) {
    for (KeyCode key : keys) client.input.KeyDown({key});
    client.world.Frame(0.05);
    for (KeyCode key : keys) client.input.KeyUp(key);
    for (int i = 0; i < 20; i++) {
      WaitForWorkers();
      client.world.Frame(0.05);
    }
    return menu.popups().CurrentPopup() ? menu.popups().CurrentPopup()->Name() : "";
  };
  EXPECT_EQ(press({KeyCode::Shift, KeyCode('b')}), "");
  EXPECT_EQ(press({KeyCode::Shift, KeyCode::Alt, KeyCode('b')}), "ReportingPopup");
}
