#include "game/ui/framework/widgets/MovingEffects.h"

#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/framework/widgets/UIParticlesToTarget.h"

namespace {
struct EffectsTest : testing::Test {
  Client client;
  Ref<Object> root;
  EffectsTest() { SampleMenu::Prepare(); }
  void Build(const std::string& text) {
    root = client.world.Instantiate(ReadTemplate("Canvas Root  reference=0,0\n" + text));
    Frames(1);
  }
  void Frames(int count) {
    for (int i = 0; i < count; i++) client.world.Frame(0.1);
  }
  Object& At(const std::string& name) { return *root->Find(name); }
};
}  // namespace

TEST_F(EffectsTest, JumpAndTurn) {
  Build(R"(  Image Picture  size=90,90
    + UIEffectJumpAnimation
  Object Spinner
    + LoadingEffect  rotSpeed=100
)");
  const DrawList& list = client.canvases.UpToDate().front()->layers().front()->list;
  float resting = list.corners()[0].place.y;
  At("Picture").Get<UIEffectJumpAnimation>()->SetEffectFactor(255);
  float highest = resting;
  for (int i = 0; i < 40; i++) Frames(1), highest = std::max(highest, list.corners()[0].place.y);
  EXPECT_GT(highest, resting + 5);
  EXPECT_NE(At("Spinner").transform.localRotation(), Quat(1, 0, 0, 0));
  At("Picture").Get<UIEffectJumpAnimation>()->SetEffectFactor(0);
  Frames(1);
  EXPECT_EQ(list.corners()[0].place.y, resting);
}

TEST_F(EffectsTest, ParticlesFlyToTheirTarget) {
  Build(R"(  Particles Coins  pos=-300,0 burst=3 rate=0 speed=50..50 life=2..2 local=yes
    + ParticleImage
    + UIParticlesToTarget  speed="0=500 1=500" colorOverDistanceSqr="0=#ffffff00 0.01=#ffffff"
)");
  UIParticlesToTarget& pull = *At("Coins").Get<UIParticlesToTarget>();
  int arrivals = 0;
  pull.onFirstParticleArrived.Connect(*root, [&] { arrivals++; });
  Vec3 target = At("Coins").transform.position() + Vec3(400, 100, 0);
  pull.Initialize(target);
  Frames(3);
  EXPECT_EQ(arrivals, 0);
  Frames(8);
  EXPECT_EQ(arrivals, 1);
  Particles& coins = *At("Coins").Get<Particles>();
  ASSERT_EQ(coins.live().size(), 3u);
  EXPECT_EQ(coins.live()[0].place, Vec3(400, 100, 0));
  EXPECT_EQ(coins.live()[0].colour.a, 0);  // has disappeared in its target
}
