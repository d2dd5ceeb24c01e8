#include "engine/animation/ClipPlayer.h"

#include <filesystem>
#include <fstream>
#include <unistd.h>

#include "engine/animation/Animation.h"
#include "engine/animation/Animator.h"
#include "engine/animation/Timeline.h"
#include "engine/animation/Tween.h"
#include "engine/objects/Classes.h"
#include "engine/objects/TemplateData.h"
#include "engine/render/world/Particles.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Client.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace {
class Horn : public Component {
 public:
  std::string told;
  void Blow(std::string note) { told += note + " "; }
  COMPONENT(Horn, Component, CALLS(Blow))
};

struct ClipPlayerTest : testing::Test {
  Client client;
  World& world = client.world;
  ClipPlayerTest() {
    RegisterAnimation();
    RegisterClasses<Horn>();
  }
  Object& Build(std::string_view text) { return *world.Instantiate(ReadTemplate(text)); }
  void Frames(int count) {
    while (count--) world.Frame(0.1);
  }
};
}  // namespace

TEST_F(ClipPlayerTest, PlaysByNameLoopsAndHolds) {
  Object& bar = *Build(R"(Canvas Root
  Image Bar  at=left size=10,20 color=#ffffff
    + ClipPlayer  clips=[Grow Flash]
    + CanvasGroup
clip Grow  length=0.4
  size  0=10,20 0.4=50,20
  alpha  0=0 0.4=1
clip Flash  length=0.2 loop=yes
  color  0=#ffffff 0.2=#000000
)")
                     .Child("Bar");
  ClipPlayer& player = *bar.Get<ClipPlayer>();
  EXPECT_TRUE(player.Play());
  EXPECT_EQ(bar.Get<CanvasGroup>()->alpha(), 0) << "a film may begin it after the clips' turn in this frame";
  Frames(3);
  EXPECT_NEAR(bar.rect()->width(), 30, 1e-4);
  EXPECT_NEAR(bar.Get<CanvasGroup>()->alpha(), 0.5, 1e-5);
  EXPECT_TRUE(player.Playing());
  Frames(3);
  EXPECT_FALSE(player.Playing());
  EXPECT_EQ(bar.rect()->width(), 50);
  EXPECT_FALSE(player.Play("Gone"));

  player.Play("Flash");
  Frames(8);
  EXPECT_TRUE(player.Playing());
  EXPECT_NEAR(bar.Get<Image>()->color().r, 0.5, 1e-4);
  player.atEnd = AtEnd::Hold;
  player.Play("Flash");
  Frames(4);
  EXPECT_FALSE(player.Playing());
  EXPECT_EQ(bar.Get<Image>()->color(), (Colour{0, 0, 0, 1}));

  player.Add(player.clips[0], "onSelected");
  EXPECT_TRUE(player.Play("onSelected"));
  player.Remove("onSelected");
  EXPECT_FALSE(player.Playing() || player.Has("onSelected"));
  player.Show("Grow", 0.25f);
  EXPECT_EQ(bar.rect()->width(), 20);
}

TEST_F(ClipPlayerTest, TimelinesDirectTheScene) {
  Build("Horn Horn\n");
  Build("Object Hero  active=no\n  + ClipPlayer  clips=[Walk]\nclip Walk  length=1\n  x  0=0 1=10\n");
  Object& intro = Build(R"(Object Intro
  + Timeline  clip=Show
  Object Curtain
clip Show  length=2
  Curtain.active  0=yes 0.5=no
  Curtain.y  0=0 2=20
)");
  Timeline& timeline = *intro.Get<Timeline>();
  EXPECT_EQ(timeline.duration(), 2);
  timeline.initialTime = 0.2f;
  timeline.Play();
  Frames(2);
  EXPECT_NEAR(timeline.time(), 0.3, 1e-5);
  EXPECT_TRUE(intro.Child("Curtain")->activeSelf());
  Frames(3);
  EXPECT_FALSE(intro.Child("Curtain")->activeSelf());
}

TEST_F(ClipPlayerTest, FilesOfTheirOwnReachIntoAnyScene) {
  std::filesystem::path folder = std::filesystem::temp_directory_path() / ("clips" + std::to_string(getpid()));
  std::filesystem::create_directories(folder);
  std::ofstream(folder / "Outro.clip") << "clip Outro  length=1\n  Hero.active  0=no 0.2=yes\n  Hero.Play(Walk)  at=0.2\n"
                                          "  Horn.Blow(\"high c\")  at=0.3\n  Nobody.x  0=1\n  Blow(d)  at=0.9\n";
  std::ofstream(folder / "Walker.machine") << "machine Walker\n  Walk\n  Rest\nclip Walk  length=1\n  x  0=0 1=5\n";
  std::ofstream(folder / "Broken.machine") << "machine Broken\n  Walk\n    -> Run\n  Objct\n";
  Assets().catalogue.AddFolder(folder);
  Object& hero = Build("Object Hero  active=no\n  + ClipPlayer  clips=[Walk]\nclip Walk  length=1\n  x  0=0 1=10\n");
  Horn& horn = *Build("Horn Horn\n").Get<Horn>();
  Timeline& timeline = *Build("Object Scene\n  + Timeline  clip=Outro\n").Get<Timeline>();
  timeline.Play();
  Frames(6);
  EXPECT_EQ(horn.told, "high c ");
  EXPECT_GT(hero.transform.position().x, 0);
  ExpectLog("nothing offers Blow");
  Frames(6);

  Object& walker = Build("Animator Walker  machine=Walker\n");
  Frames(2);
  EXPECT_NEAR(walker.transform.position().x, 0.5, 1e-5);
  EXPECT_EQ(Assets().Now<Machine>("Broken").failure(), "Broken.machine:3: no state Run");
  std::filesystem::remove_all(folder);
}

TEST_F(ClipPlayerTest, SparksLeaveFromWhereTheirObjectIsNow) {
  Object& torch =
      Build("Particles Torch  speed=0..0 life=9..9\n  + ClipPlayer  clips=[Throw]\nclip Throw  length=1\n  x  0=0 1=10\n");
  torch.Get<ClipPlayer>()->Play();
  Frames(4);
  EXPECT_NEAR(torch.Get<Particles>()->live().back().place.x, 3, 1e-4);
}

TEST_F(ClipPlayerTest, CanvasesFade) {
  Object& panel = *Build("Canvas Root\n  Label Text  color=#ffffff80\n    + CanvasGroup\n").Child("Text");
  FadeTo(*panel.Get<CanvasGroup>(), 0, 0.4f);
  FadeTo(*panel.Get<Label>(), 1, 0.4f);
  Frames(2);
  EXPECT_NEAR(panel.Get<CanvasGroup>()->alpha(), 0.5, 1e-5);
  EXPECT_NEAR(panel.Get<Label>()->color().a, 0.75, 0.01);
}
