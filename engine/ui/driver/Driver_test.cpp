// What the driver says when something isn't as a script expects. That it works is shown by tools/gallery/form.drive.
#include "engine/ui/driver/Driver.h"

#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/driver/ClientOptions.h"
#include "engine/ui/driver/FrameTimes.h"

namespace {
/// Plays a script and gives its failure; a frame takes a tenth of a second.
std::string Play(std::string_view script) {
  Client client;
  client.world.Instantiate(ReadTemplate(R"(Canvas Root  reference=0,0
  Button Battle  at=bottomLeft size=100,100
    Label Caption  at=fill text="To battle"
  Button Shop  at=bottomLeft pos=200,0 size=100,100
    Label Caption  at=fill text=Shop
  Object Covered  at=bottomLeft pos=400,0 size=100,100
    Button Chest  at=fill
    Image Cover  at=fill
  Object Popup  at=bottomLeft size=300,300
    + Canvas  enabled=no
    Image Hidden  at=fill
  Image Outside  at=topRight pos=500,0 size=100,100
  Image Clear  at=fill hit=no
    + CanvasGroup  alpha=0
)"));
  Driver driver(client, ReadDriveScript(script, "test"));
  client.world.Frame(0.1);
  Task<> played = driver.Run();
  for (int frame = 0; frame < 300 && !played.Done(); frame++) client.world.Frame(0.1);
  EXPECT_TRUE(played.Done()) << script;
  return driver.Failure();
}
}  // namespace

TEST(Driver, TellsWhatWasThereInstead) {
  const char* seen = "visible are Root, Battle, Shop, Covered, Chest";
  struct {
    std::string script, failure;
  } cases[] = {
      {"tap Battle\nexpect Battle \"To battle\"\nexpect Shop/Caption Shop", ""},
      {"tap Shop\n\ntap Chest", "test:3: tap Chest: Root/Covered/Cover would get it"},
      {"tap Caption", "test:1: tap Caption: 2 visible objects are called so: Root/Battle/Caption, Root/Shop/Caption"},
      {"expect Shop \"1 234\"", "test:1: expect Shop \"1 234\": it shows \"Shop\""},
      {"expect Caption Shop",
       "test:1: expect Caption Shop: 2 visible objects are called so: Root/Battle/Caption, Root/Shop/Caption"},
      {"type Shop Anna", "test:1: type Shop Anna: no text can be written there"},
      {"wait Hidden 2", std::string("test:1: wait Hidden 2: it didn't come; ") + seen},
      {"tap Outside", std::string("test:1: tap Outside: Outside isn't there; ") + seen},
      {"wait Clear 1", std::string("test:1: wait Clear 1: it didn't come; ") + seen},
      {"check nothing", "test:1: check nothing: this program has no such check"},
      {"shot x.png", "test:1: shot x.png: nothing is drawn here"},
  };
  for (auto& c : cases) EXPECT_EQ(Play(c.script), c.failure);
}

TEST(FrameTimes, TellTheLongestFrameOfEachCommand) {
  FrameTimes times;
  for (double now : {0.3, 0.32, 0.4}) times.Note(now, "wait Home 9");
  for (double now : {0.42, 0.45}) times.Note(now, "tap Shop");
  EXPECT_EQ(times.Text(),
            "first picture after 300 ms\n"
            "  done at   longest frame\n"
            "   400 ms      80 ms  wait Home 9\n"
            "   450 ms      30 ms  tap Shop\n");
}

TEST(ClientOptions, MistakesAreToldBeforeAnythingStarts) {
  struct {
    std::vector<std::string> words;
    std::string mistake;
  } cases[] = {
      {{"--size", "2400x"}, "--size takes something like 2400x1080, not 2400x"},
      {{"--safe", "106"}, "--safe: expected four numbers with commas, not 106"},
      {{"--drive"}, "--drive needs a word behind it"},
      {{"--headless", "--fast"}, "--fast needs a script: --drive FILE"},
  };
  for (auto& c : cases) try {
      ClientOptions options(c.words);
      ADD_FAILURE() << c.mistake;
    } catch (const std::exception& failure) {
      EXPECT_EQ(std::string(failure.what()), c.mistake);
    }
  EXPECT_THROW(ReadDriveScript("tap \"A", "test"), std::runtime_error);
  EXPECT_THROW(ReadDriveScript("include nowhere.drive", "test"), std::runtime_error);
}
