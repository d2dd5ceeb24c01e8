#include "game/unused/ObjectEffects.h"

#include "engine/device/Display.h"
#include "engine/render/world/Particles.h"
#include "game/unused/UnusedTest.h"
#include "game/unused/WaypointFollower.h"

namespace {
struct ObjectEffects : UnusedTest {};
}  // namespace

TEST_F(ObjectEffects, SwitchOffInThePaceOfTheirClip) {
  Ref<Object> object = Make("Object Hit\n  + ClipPlayer  speed=2\n  + SelfDisable  timeOut=1");
  int calls = 0;
  object->Get<SelfDisable>()->OnDisableDelegate = [&] { calls++; };
  world.Frame(0.3);
  EXPECT_TRUE(object->IsActive());
  world.Frame(0.3);
  EXPECT_FALSE(object->IsActive());
  object->SetActive(true);
  EXPECT_TRUE(object->IsActive());  // its time has begun again
  object->SetActive(false);
  EXPECT_EQ(calls, 1);
}

TEST_F(ObjectEffects, KeepShadowsOnTheGround) {
  Ref<Object> orb = Make(
      "Object Orb  pos=1,5,3\n  Object Low  pos=1,0,1\n    + OrbShadowFX\n  Object Flat  pos=1,0,1\n    + SuperOrbShadowFX\n"
      "  Object Same  pos=0,2,0\n    + MonsterShadowFX");
  world.Frame(0.1);
  orb->transform.SetPosition({2, 9, 3});
  world.Frame(0.1);
  EXPECT_EQ(orb->Child("Low")->transform.position(), Vec3(3, 0, 4));
  EXPECT_EQ(orb->Child("Flat")->transform.position(), Vec3(3, 0, 3));
  EXPECT_TRUE(AlmostEqual(orb->Child("Flat")->transform.forward(), {0, -1, 0}));
  EXPECT_EQ(orb->Child("Same")->transform.position().y, 7);
}

TEST_F(ObjectEffects, FollowTheirWay) {
  Ref<Object> way = Make(
      "Object Way\n  Object Cart  pos=0,0,0\n    + WaypointFollower  startPoint=A turnSpeed=100 speed=1\n"
      "  Waypoint A  pos=2,0,0 next=B\n  Waypoint B  pos=2,0,5");
  auto place = [&] { return way->Child("Cart")->transform.position(); };
  for (int i = 0; i < 100; i++) world.Frame(0.1);
  EXPECT_LT(glm::length(place() - Vec3(2, 0, 5)), 0.6f);
  way->Child("Cart")->Get<WaypointFollower>()->Stop();
  world.Frame(0.1);
  EXPECT_EQ(place(), Vec3(0));
}

TEST_F(ObjectEffects, MovePicturesAndClearParticles) {
  Ref<Object> water = Make("Object Water\n  + MeshRenderer\n  + AnimateUV  scrollSpeed=2");
  auto shader = std::make_shared<Shader>("water", "uniform sampler2D _MainTex;\nuniform vec4 _MainTex_ST;  // = 1 1 0 0\n");
  water->Get<Renderer>()->SetMaterial(Asset<Material>::Of(std::make_shared<Material>(shader)));
  world.Frame(0.25);
  EXPECT_EQ(water->Get<Renderer>()->material()->Get("_MainTex_ST").number, Vec4(1, 1, float(Time().game * 2), 0));

  Ref<Object> sparks = Make("Object Sparks\n  + Particles  burst=5 rate=0 life=9..9\n  + AutoCleanParticles");
  world.Frame(0.1);
  EXPECT_EQ(sparks->Get<Particles>()->live().size(), 5u);
  sparks->SetActive(false);
  EXPECT_TRUE(sparks->Get<Particles>()->live().empty());
}

TEST_F(ObjectEffects, LetTheNewestOfEachNameAndTagLive) {
  Ref<Object> old = Make("Object Music  tag=one"), other = Make("Object Music  tag=two"), named = Make("Object Sound  tag=one");
  Ref<Object> newest = Make("Object Music  tag=one\n  + EnsureSingleInstance");
  EXPECT_TRUE(!old && other && named && newest);
}

TEST_F(ObjectEffects, NarrowWideScreens) {
  struct Case {
    int width, height, newHeight;
  };
  for (Case c : {Case{2400, 1080, 864}, Case{1920, 1200, 0}}) {
    Display().Report({c.width, c.height});
    Make("ScreenInitializer Screen");
    std::optional<DisplaySettings::Size> wish = Display().TakeWish();
    EXPECT_EQ(wish ? wish->height : 0, c.newHeight);
  }
}

TEST_F(ObjectEffects, PlayAClipThatTheObjectDoesNotKnow) {
  auto clip = Asset<Clip>::Of(std::make_shared<Clip>(Clip{.name = "Shake", .length = 1, .tracks = {}, .calls = {}}));
  Ref<Object> object = Make("Object Chest");
  CustomPlayAnimation(*object, clip, AtEnd::Loop);
  CustomPlayAnimation(*object, clip, AtEnd::Loop);
  ASSERT_TRUE(object->Get<ClipPlayer>());
  EXPECT_EQ(object->Get<ClipPlayer>()->clips.size(), 1u);
  for (int i = 0; i < 5; i++) world.Frame(0.3);
  EXPECT_TRUE(object->Get<ClipPlayer>()->Playing());
  StopLoopAnimation(*object, clip);
  EXPECT_FALSE(object->Get<ClipPlayer>());
  StopLoopAnimation(*object, clip);
}
