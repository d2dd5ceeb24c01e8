// Opens every registered screen with its sample data. Each is a test of its own, and a warning in the log makes it fail.
#include <algorithm>
#include <map>
#include <regex>

#include "engine/base/Text.h"
#include "engine/base/Threads.h"
#include "engine/device/Display.h"
#include "engine/device/Files.h"
#include "engine/device/Prefs.h"
#include "engine/objects/TemplateData.h"
#include "engine/testing/Await.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "game/app/classes.h"
#include "game/base/AudioManager.h"
#include "game/data/LocalizationManager.h"
#include "game/testscenes/classes.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/framework/registry/ScreenCheck.h"

namespace {
std::vector<std::string> AllScreens() {
  RegisterAllClasses();
  RegisterTestScenes();
  std::vector<std::string> addresses;
  for (const RegisteredScreen& screen : RegisteredScreens()) addresses.push_back(screen.address);
  return addresses;
}

/// Chooses the language with the longest texts. If these have enough room, all others do.
std::string LongestLanguage() {
  std::map<std::string, size_t> lengths;
  for (const Asset<TextFile>& file : Assets().AllNow<TextFile>("texts/"))
    lengths[file.address().substr(6, 2)] += ToUtf16(file->text).size();
  return std::ranges::max_element(lengths, {}, &std::pair<const std::string, size_t>::second)->first;
}

struct ScreenTest : testing::TestWithParam<std::string> {
  static void SetUpTestSuite() {
    SampleMenu::Prepare();
    AudioManager& audio = AudioManager::Instance();
    audio.Initialize();
    using enum AudioManager::AudioChannel;
    for (auto channel : {Master, Sound, Music}) audio.SetVolume(channel, 100);  // a test before may have turned it down
    Prefs().Set("UI_Language", LongestLanguage());
    ASSERT_TRUE(Await(LocalizationManager::Instance().LoadLocalizationAssets()));
  }
  static void TearDownTestSuite() { Prefs().Remove("UI_Language"); }
};
using Names = std::vector<std::string>;
}  // namespace

TEST_P(ScreenTest, OpensAndCanBeReadAndTouchedOnEveryKindOfDevice) {
  struct Device {
    const char* name;
    IVec2 size;
    Vec4 covered;
  };
  for (const Device& device : {Device{"a phone with a notch", {2400, 1080}, {106, 0, 0, 24}},
                               {"a 16:9 phone", {1334, 750}, {0, 0, 0, 0}},
                               {"a tablet", {2048, 1536}, {0, 0, 0, 40}},
                               {"a desktop window", {1280, 720}, {0, 0, 0, 0}}}) {
    SCOPED_TRACE(device.name);
    Client client;
    client.canvases.SetScreen(device.size);
    Display().covered = device.covered;
    SampleMenu shown;
    Object& screen = shown.Show(GetParam());
    auto frames = [&](int count) {
      while (count--) {
        WaitForWorkers();
        client.world.Frame(0.05);
      }
    };
    frames(5);
    EXPECT_EQ(FindScreen(GetParam())->Unset(screen), Names()) << "its template doesn't set these";
    EXPECT_EQ(SmallTargets(), Names()) << "these are too small for a thumb";
    EXPECT_EQ(SilentTargets(), Names()) << "a touch of these isn't heard";
    EXPECT_EQ(CoveredObjects(), Names()) << "these lie below the notch or the system's bar";
    EXPECT_EQ(UnreadableTexts(), Names());
    EXPECT_EQ(MixedTexts(), Names()) << "these lie on top of each other";
    LengthenTexts();
    frames(5);
    EXPECT_EQ(UnreadableTexts(28), Names()) << "in the longest language";
    Display().covered = {0, 0, 0, 0};
  }
}

INSTANTIATE_TEST_SUITE_P(Every, ScreenTest, testing::ValuesIn(AllScreens()), [](const auto& info) { return info.param; });

/// A button would do nothing if it named a screen that isn't registered.
TEST(Ways, LeadToScreensThatExist) {
  SampleMenu::Prepare();
  AllScreens();
  std::vector<std::string> top = TopScreens();
  std::regex way(R"((GoToScreen|OpenPopup)\((/?)(\w+)(?:/(\w+))?\))");
  for (const CatalogueEntry* entry : Assets().catalogue.Below("", {"template", "scene"})) {
    std::string text = ReadFile(entry->file);
    for (std::sregex_iterator found(text.begin(), text.end(), way), end; found != end; ++found) {
      SCOPED_TRACE(entry->file + ": " + found->str());
      EXPECT_TRUE(FindScreen(found->str(3)));
      EXPECT_TRUE(!found->length(2) || std::ranges::count(top, found->str(3)));
      EXPECT_TRUE(!found->length(4) || FindScreen(found->str(4)));
    }
  }
}

TEST(SharedTemplates, NameOnlyWhatIsThere) {
  Client client;  // registers the engine's classes
  SampleMenu::Prepare();
  RegisterAllClasses();
  for (const CatalogueEntry* entry : Assets().catalogue.Below("shared/", {"template"})) {
    Template shared = Assets().Now<TemplateData>(entry->address);
    EXPECT_TRUE(shared) << shared.failure();
  }
}
