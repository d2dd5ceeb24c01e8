#include "engine/device/Device.h"

#include <filesystem>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/base/MainLoop.h"
#include "engine/device/Alert.h"
#include "engine/device/App.h"
#include "engine/device/Files.h"
#include "engine/device/Prefs.h"
#include "engine/testing/Testing.h"

namespace {
struct FilesTest : testing::Test {
  std::filesystem::path root = Files().cache.Path("test");
  Folder folder{root};
  ~FilesTest() { std::filesystem::remove_all(root); }
};
struct PrefsTest : FilesTest {};
}  // namespace

TEST_F(FilesTest, WholeFilesInFoldersOfTheirOwn) {
  folder.Write("a/b/c.txt", std::string_view("\0x", 2));
  folder.Write("a/b/c.txt", "new");
  EXPECT_EQ(folder.Read("a/b/c.txt"), "new");
  EXPECT_EQ(folder.List("a/b"), std::vector<std::string>{"c.txt"});  // no temporary file is left
  EXPECT_TRUE(folder.Delete("a"));
  EXPECT_FALSE(folder.Delete("a"));
  EXPECT_TRUE(folder.List("a/b").empty());
  EXPECT_THROW(folder.Read("a/b/c.txt"), std::runtime_error);
  EXPECT_THROW(folder.Read(""), std::runtime_error);
}

TEST_F(FilesTest, AFailedWriteKeepsTheOldFile) {
  folder.Write("file/inside", "old");
  EXPECT_THROW(folder.Write("file", "new"), std::runtime_error);  // there is a folder with this name
  EXPECT_EQ(folder.Read("file/inside"), "old");
  EXPECT_TRUE(folder.List().empty());
}

TEST_F(FilesTest, NamesFromOutsideLeadNowhere) {
  for (auto bad :
       {std::string_view("../x"), std::string_view("a/../../x"), std::string_view("/etc/passwd"), std::string_view("a\0b", 3)})
    EXPECT_THROW(folder.Path(bad), std::runtime_error) << bad;
  EXPECT_THROW(folder.Delete(""), std::runtime_error);
}

TEST_F(PrefsTest, OneUnreadableTextCostsOnlyItself) {
  { PrefStore(folder).Set("a", 1); }
  PrefStore first(folder);
  first.Set("long", std::string(5000, 'x'));
  first.Set("z", 2);
  ASSERT_TRUE(first.Save());
  for (const std::string& file : folder.List())
    if (file != "prefs.json") folder.Delete(file), folder.Write(file + "/in the way", "");
  ExpectLog("The setting long can't be read");
  PrefStore second(folder);
  EXPECT_FALSE(second.Has("long"));
  EXPECT_EQ(second.GetInt("z"), 2);
  size_t files = folder.List().size();
  second.Set("z", 3);
  EXPECT_TRUE(second.Save());
  EXPECT_EQ(folder.List().size(), files) << "it may be readable again";
}

TEST_F(PrefsTest, KeptAcrossRunsFromTheEndOfTheFrame) {
  std::string catalogue(1'000'000, 'c');
  {
    PrefStore prefs(folder);
    EXPECT_EQ(prefs.GetText("UI_Language", "en"), "en");
    prefs.Set("UI_Language", "fr");
    prefs.Set("EnableLogFile", 1);
    prefs.Set("CachedCatalog", catalogue);
    prefs.Set("gone", "x");
    prefs.Remove("gone");
    EXPECT_FALSE(folder.Has("prefs.json"));
    MainLoop::Get().RunFrame(0.1);
    EXPECT_EQ(folder.List().size(), 2u);
    EXPECT_LT(folder.Read("prefs.json").size(), 200u);
  }
  PrefStore prefs(folder);
  EXPECT_EQ(prefs.GetText("UI_Language"), "fr");
  EXPECT_EQ(prefs.GetInt("EnableLogFile"), 1);
  EXPECT_EQ(prefs.GetInt("UI_Language", 7), 7);
  EXPECT_EQ(prefs.GetText("CachedCatalog"), catalogue);
  EXPECT_FALSE(prefs.Has("gone"));
  prefs.Set("CachedCatalog", std::string(5000, 'd'));
  App().SetPaused(true);  // now no frame is run any more
  App().SetPaused(false);
  EXPECT_EQ(folder.List().size(), 2u);
  EXPECT_EQ(PrefStore(folder).GetText("CachedCatalog").size(), 5000u);
}

TEST_F(PrefsTest, UnreadableOnesStartAnew) {
  ExpectLog("The settings can't be read");
  folder.Write("prefs.json", "{broken");
  PrefStore prefs(folder);
  EXPECT_FALSE(prefs.Has("volume"));
  ExpectLog("The settings can't be stored");
  folder.Delete("prefs.json");
  folder.Write("prefs.json/in the way", "");
  prefs.Set("volume", 1);
  prefs.Save();
  folder.Delete("prefs.json");
  prefs.Save();
  EXPECT_EQ(PrefStore(folder).GetInt("volume"), 1);
}

TEST(Device, TheIdIsPrivateAndStays) {
  std::string id = DeviceId();
  EXPECT_EQ(id.size(), 32u);
  EXPECT_EQ(DeviceId(), id);
  struct stat status {};
  ASSERT_EQ(stat(Files().data.Path("device-id").c_str(), &status), 0);
  EXPECT_EQ(status.st_mode & 0777, 0600u);
  SetDeviceId("another");
  EXPECT_EQ(DeviceId(), "another");
  EXPECT_FALSE(DeviceModel().empty());
  for (const std::string& line : LoggedLines()) EXPECT_EQ(line.find(id), std::string::npos);
}

TEST(App, OpensOnlyWebAndStoreAddresses) {
  EXPECT_TRUE(OpenUrl("https://example.org/?a=1"));
  EXPECT_TRUE(OpenUrl("market://details?id=vornhelm"));
  ExpectLog("no web address");
  for (const char* bad : {"file:///etc/passwd", "javascript:alert(1)", "--help", "", "http://a b", "https://a\n"})
    EXPECT_FALSE(OpenUrl(bad)) << bad;
}

TEST(App, ResumingCanBeSeenForTwoFrames) {
  App().arguments = {"-x", "-id:abc"};
  EXPECT_EQ(App().Argument("-id:"), "abc");
  MainLoop::Get().RunFrame(0.1);
  App().SetPaused(true);
  App().SetPaused(false);
  EXPECT_TRUE(App().JustResumed());
  MainLoop::Get().RunFrame(0.1);
  EXPECT_TRUE(App().JustResumed());
  MainLoop::Get().RunFrame(0.1);
  EXPECT_FALSE(App().JustResumed());
}

TEST(Alert, WithoutADisplayATestAnswers) {
  Task<int> answer = Alert("Update", "A new version is there.", {"Get it", "Later"});
  EXPECT_EQ(LoggedLines().back(), "Update: A new version is there.");
  ASSERT_EQ(WaitingAlerts().size(), 1u);
  EXPECT_FALSE(answer.Done());
  WaitingAlerts()[0].answer.Set(1);
  WaitingAlerts().clear();
  EXPECT_EQ(answer.Get(), 1);
}
