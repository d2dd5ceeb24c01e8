// Tests of cameras, of what they see, and of what moves by itself. No display is needed.
#include "engine/objects/World.h"

#include "engine/base/MainLoop.h"
#include "engine/device/Files.h"
#include "engine/objects/TemplateData.h"
#include "engine/render/Window.h"
#include "engine/render/world/Billboard.h"
#include "engine/render/world/CameraRig.h"
#include "engine/render/world/Cameras.h"
#include "engine/render/world/DetailLevels.h"
#include "engine/render/world/MeshRenderer.h"
#include "engine/render/world/Particles.h"
#include "engine/render/world/SpriteRenderer.h"
#include "engine/render/world/Trail.h"
#include "engine/testing/Testing.h"

namespace {
struct WorldViewTest : testing::Test {
  World world;
  Cameras cameras{world};

  template <class T> T& Add(const char* name, Vec3 place = {0, 0, 0}) {
    Object& object = *world.Create(name);
    object.transform.SetPosition(place);
    return object.Add<T>();
  }
};

/// A camera at the origin that draws into 32 × 32 pixels.
struct SeenTest : WorldViewTest {
  Window window{{.width = 64, .height = 64, .headless = true}};
  std::shared_ptr<RenderTexture> target = std::make_shared<RenderTexture>(IVec2(32), true);
  Camera& camera = Add<Camera>("Camera");
  SeenTest() {
    camera.fieldOfView = 90;
    camera.SetTarget(target);
  }

  std::string ColourAt(int x, int y) {
    camera.Render();
    Task<Picture> picture = target->ReadBack();
    while (!picture.Done()) MainLoop::Get().RunFrame(0);
    Picture drawn = picture.Get();
    const uint8_t* pixel = drawn.At(x, y);
    std::string colour;
    for (int i = 0; i < 3; i++) colour += pixel[i] > 100 ? "RGB"[i] : '-';
    return colour;
  }
  SpriteRenderer& AddSquare(const char* name, float distance, Colour colour) {
    Picture white(2, 2);
    white.pixels.assign(16, 255);
    SpriteRenderer& square = Add<SpriteRenderer>(name, {0, 0, distance});
    square.SetSprite(Sprite::Of(NewTexture(white), {0.5f, 0.5f}, 2));
    square.color = colour;
    return square;
  }
};
}  // namespace

TEST_F(WorldViewTest, PlacesOnTheScreenAndInTheWorldFitTogether) {
  Camera& camera = Add<Camera>("Camera", {1, 2, -10});
  camera.fieldOfView = 90;
  camera.SetTarget(std::make_shared<RenderTexture>(IVec2(200, 100)));
  EXPECT_TRUE(AlmostEqual(camera.ToScreen({1, 2, 0}), {100, 50, 10}));
  EXPECT_TRUE(AlmostEqual(camera.ToScreen({11, 12, 0}), {150, 100, 10}));  // 10 units to the right and up
  EXPECT_LT(camera.ToScreen({1, 2, -20}).z, 0);
  camera.object->transform.SetRotation(FromEuler({10, 30, 0}));
  EXPECT_LT(glm::length(camera.ToWorld(camera.ToScreen({3, 4, 5})) - Vec3(3, 4, 5)), 1e-3f);
}

TEST_F(SeenTest, NearThingsCoverFarOnesUnlessTheirOrderSaysOtherwise) {
  AddSquare("Near", 2, {1, 0, 0, 1});
  SpriteRenderer& far = AddSquare("Far", 4, {0, 1, 0, 1});
  far.object->transform.SetLocalScale(6);
  EXPECT_EQ(ColourAt(16, 16), "R--");
  EXPECT_EQ(ColourAt(4, 16), "-G-");
  far.drawOrder = 1;
  EXPECT_EQ(ColourAt(16, 16), "-G-");
  far.object->layer = 3;
  camera.layers = {0};
  EXPECT_EQ(ColourAt(16, 16), "R--");
}

TEST_F(SeenTest, SolidShapesShowTheirFrontsAndHideWhatIsBehind) {
  Template shapes = ReadTemplate(R"(Object Shapes
  MeshRenderer Box    pos=-2,0,4 mesh=Box
  MeshRenderer Ball   pos=2,0,4 mesh=Ball
  MeshRenderer Tube   pos=0,-3,4 mesh=Tube
  MeshRenderer Lathe  pos=0,2,4 mesh=Lathe
mesh Box
  box  at=0,0,-1 size=1,1,0.1 color=#f00
  box  at=0,0,0 size=2,2,1 color=#0f0
mesh Ball
  ball  at=0,0,-1 size=1,1,0.2 color=#f00
  ball  at=0,0,0 size=2,2,1.2 color=#0f0
mesh Tube
  tube  path=[-1,0,0 1,0,0] radius=[0.5] color=#00f
mesh Lathe
  lathe  profile=[0,0 1,0 1,1 0,1] smooth=no color=#00f)");
  world.Instantiate(shapes);
  auto at = [&](Vec3 place) {
    Vec3 pixel = camera.ToScreen(place);
    return ColourAt(int(pixel.x), int(pixel.y));
  };
  EXPECT_EQ(at({-2, 0, 3}), "R--");
  EXPECT_EQ(at({-1.1f, 0, 3.5f}), "-G-");
  EXPECT_EQ(at({2, 0, 3}), "R--");
  EXPECT_EQ(at({1.25f, 0, 3.7f}), "-G-");
  EXPECT_EQ(at({0, -3, 3.5f}), "--B");
  EXPECT_EQ(at({0, 2.5f, 3}), "--B");
}

TEST_F(SeenTest, LinesGoRoundWhatIsMarkedAndBetweenItsSurfaces) {
  constexpr const char* marked = R"(
#pragma depth write
#pragma blend none
#pragma backs hide
#include "world"
uniform float _Mark;  // = 1
#ifdef FRAGMENT
void main() {
#ifdef MARKS
  colour = vec4(_Mark / 255.0, 0.0, 4.0 / 64.0, 0.0);
#else
  colour = vec4(0.0, 1.0, 0.0, 1.0);
#endif
}
#endif
)";
  auto shader = std::make_shared<Shader>("marked", marked);
  Ref<Object> boxes = world.Instantiate(ReadTemplate(R"(Object Boxes
  MeshRenderer Left   pos=-1.5,0,5.5 mesh=Cube values=[_Mark:1]
  MeshRenderer Right  pos=1.5,0,5.5 mesh=Cube values=[_Mark:2]
mesh Cube
  box  at=0,0,0 size=3,3,3)"));
  for (MeshRenderer* box : boxes->AllBelow<MeshRenderer>())
    box->SetMaterial(Asset<Material>::Of(std::make_shared<Material>(shader)));
  camera.background = {1, 1, 1, 1};
  EXPECT_EQ(ColourAt(16, 16), "-G-");
  camera.lines = 1.6f;
  EXPECT_EQ(ColourAt(15, 16), "---");  // the line between both
  for (int x : {8, 24}) {
    EXPECT_EQ(ColourAt(x, 16), "-G-");
    for (int y : {8, 23}) EXPECT_EQ(ColourAt(x, y), "---") << x << " " << y;
    for (int y : {3, 28}) EXPECT_EQ(ColourAt(x, y), "RGB") << x << " " << y;
  }
}

TEST_F(SeenTest, PicturesInPartsFollowTheirParts) {
  auto sprite = std::make_shared<Sprite>(*AddSquare("Whole", 90, {}).sprite());
  sprite->size = {4, 2};
  sprite->parts = {{"Body", -1, {1, 0}, {0, 0}, {2, 2}, {0, 0}, false}, {"Head", 0, {3, 1}, {2, 0}, {2, 2}, {0, 0}, false}};
  SpriteRenderer& figure = Add<SpriteRenderer>("Figure", {0, 0, 2});
  figure.SetSprite(Asset<Sprite>::Of(sprite));
  EXPECT_TRUE(AlmostEqual(figure.bounds().size(), {2, 1, 0}));
  EXPECT_EQ(ColourAt(22, 16), "RGB");
  figure.object->Find("Head")->SetActive(false);
  EXPECT_EQ(ColourAt(22, 16), "---");
  EXPECT_EQ(ColourAt(10, 16), "RGB");
  figure.object->Find("Body")->transform.SetLocalRotation(FromEuler({0, 0, 180}));  // around its lower edge
  EXPECT_EQ(ColourAt(10, 16), "---");
}

TEST_F(SeenTest, MonstersTakeColoursTintsAndTurns) {
  Picture halves(2, 1), mask(2, 4);  // the left half takes the first colour
  halves.pixels.assign(8, 255);
  for (size_t i = 3; i < mask.pixels.size(); i += 4) mask.pixels[i] = 255;
  mask.At(0, 0)[0] = 255;
  SpriteRenderer& monster = Add<SpriteRenderer>("Monster", {0, 0, 2});
  monster.SetSprite(Sprite::Of(NewTexture(halves, {}, {.smooth = false}), {0.5f, 0.5f}, 1));
  monster.SetMaterial(Asset<Material>::Of(
      std::make_shared<Material>(std::make_shared<Shader>("monster", ReadFile("content/shaders/monster.shader")))));
  monster.OwnMaterial().Set("_colorMaskTexture", NewTexture(mask, {}, {.smooth = false}));
  monster.OwnMaterial().Set("_color1", Colour{1, 0, 0, 1});
  monster.OwnMaterial().Set("_color1_Top", Colour{1, 0, 0, 1});
  EXPECT_EQ(ColourAt(12, 16) + ColourAt(20, 16), "R--RGB");
  monster.OwnMaterial().Set("_Flip", Vec4(-1, 1, 1, 1));
  EXPECT_EQ(ColourAt(12, 16) + ColourAt(20, 16), "RGBR--");
  monster.values.Set("_Color", Colour{0, 1, 0, 1});
  EXPECT_EQ(ColourAt(12, 16), "-G-");
  EXPECT_EQ(ColourAt(6, 16), "---");
  monster.values.Set("_OutlineBlend", 1);
  monster.values.Set("_OutlineColor", Colour{0, 0, 1, 1});
  monster.OwnMaterial().Set("_Alpha", 0);
  EXPECT_EQ(ColourAt(12, 16), "---");
}

TEST_F(SeenTest, AMaskMayLeaveOutMapsWithoutShares) {
  Picture halves(2, 1), mask(2, 1);  // the left half takes the ninth colour
  halves.pixels.assign(8, 255);
  mask.At(0, 0)[2] = 255;
  auto sprite = std::make_shared<Sprite>(*Sprite::Of(NewTexture(halves, {}, {.smooth = false}), {0.5f, 0.5f}, 1));
  sprite->mask = NewTexture(mask, {}, {.smooth = false});
  sprite->maskMaps = 4;
  SpriteRenderer& monster = Add<SpriteRenderer>("Monster", {0, 0, 2});
  monster.SetSprite(Asset<Sprite>::Of(sprite));
  monster.SetMaterial(Asset<Material>::Of(
      std::make_shared<Material>(std::make_shared<Shader>("monster", ReadFile("content/shaders/monster_v2.shader")))));
  for (const char* missing : {"Color1", "Color7", "Color12_Base", "Color12_Top"})
    monster.OwnMaterial().Set(missing, Colour{0, 1, 0, 1});
  for (const char* ninth : {"Color9_Base", "Color9_Top"}) monster.OwnMaterial().Set(ninth, Colour{1, 0, 0, 1});
  EXPECT_EQ(ColourAt(12, 16) + ColourAt(20, 16), "R--RGB");
}

TEST_F(SeenTest, AMaterialMayLieOverTheWholePicture) {
  AddSquare("Square", 2, {1, 0, 0, 1});
  camera.samples = 4;
  EXPECT_EQ(ColourAt(16, 16), "R--");
  camera.SetOver(Asset<Material>::Of(std::make_shared<Material>(std::make_shared<Shader>("swapped", R"(
    #include "screen"
    uniform sampler2D _MainTex;
    #ifdef FRAGMENT
    void main() { colour = texture(_MainTex, uv).bgra; }
    #endif)"))));
  EXPECT_EQ(ColourAt(16, 16), "--B");
}

TEST_F(WorldViewTest, ClothesShareTheBonesOfTheirWearer) {
  Template two = ReadTemplate(R"(SkinnedMesh Wearer  mesh=Body
  Object Clothes
    + SkinnedMesh  mesh=Coat
mesh Body
  bone Hips  at=0,1,0
    bone ArmLeft  at=-1,2,0 mirror=yes
  tube  path=[-1,2,0 -2,2,0] radius=[0.1] bones=[ArmLeft] mirror=yes
mesh Coat
  bone ArmRight  at=1,2,0
  bone Tail  at=0,1,-1
  ball  at=1.5,2,0 bones=[ArmRight])");
  Object& wearer = *world.Instantiate(two);
  SkinnedMesh &body = *wearer.Get<SkinnedMesh>(), &coat = *wearer.Child("Clothes")->Get<SkinnedMesh>();
  ASSERT_EQ(body.bones().size(), 3u);
  Object& arm = *body.bones()[2];
  EXPECT_TRUE(AlmostEqual(arm.transform.position(), {1, 2, 0}));
  std::vector<Ref<Object>> shared = coat.bones();
  shared[0] = &arm;
  coat.SetBones(shared);
  std::vector<Vec4> atRest = coat.BoneRows();
  wearer.Child("Hips")->transform.SetLocalPosition({0, 4, 0});
  std::vector<Vec4> moved = coat.BoneRows();
  EXPECT_EQ(moved[1].w - atRest[1].w, 3);
  EXPECT_EQ(moved[4], atRest[4]);  // the tail has a bone of its own
}

TEST_F(WorldViewTest, TheRigShowsTheMostImportantCamera) {
  Camera& camera = Add<Camera>("Camera");
  CameraRig& rig = camera.object->Add<CameraRig>();
  RigCamera& wide = Add<RigCamera>("Wide", {0, 0, -10});
  RigCamera& close = Add<RigCamera>("Close", {0, 0, -4});
  close.priority = 20;
  close.SetEnabled(false);
  world.Frame(0.1);
  EXPECT_EQ(camera.object->transform.position().z, -10);  // the first camera is shown at once
  close.SetEnabled(true);
  for (int i = 0; i < 5; i++) world.Frame(0.1);
  EXPECT_NEAR(camera.object->transform.position().z, -7, 0.1f);
  for (int i = 0; i < 6; i++) world.Frame(0.1);
  EXPECT_FALSE(rig.Blending());
  EXPECT_EQ(camera.object->transform.position().z, -4);
  world.Destroy(close.object);
  for (int i = 0; i < 11; i++) world.Frame(0.1);
  EXPECT_EQ(rig.active().Get(), &wide);
  wide.SetEnabled(false);
  world.Frame(0.1);
  EXPECT_FALSE(rig.active());
}

TEST_F(WorldViewTest, ARigCameraLosesNothingAtTheSidesOfANarrowPicture) {
  RigCamera& camera = Add<RigCamera>("Rig", {0, 0, 0});
  camera.fieldOfView = 36;
  camera.narrowest = 16 / 9.f;
  auto width = [&](float aspect) { return std::tan(glm::radians(camera.Film(0, aspect).fieldOfView) / 2) * aspect; };
  EXPECT_EQ(camera.Film(0, 2.2f).fieldOfView, 36);
  EXPECT_NEAR(width(4 / 3.f), width(16 / 9.f), 0.001f);
}

TEST_F(WorldViewTest, ARigCameraPutsItsTargetWhereThePictureWantsIt) {
  Camera& camera = Add<Camera>("Camera");
  camera.SetTarget(std::make_shared<RenderTexture>(IVec2(200, 100)));
  camera.object->Add<CameraRig>();
  Object& a = *world.Create("A");
  Object& b = *world.Create("B");
  a.transform.SetPosition({-4, 3, 6});
  b.transform.SetPosition({0, 3, 6});
  CameraGroup& group = Add<CameraGroup>("Both");
  group.members = {&a, &b};
  group.weights = {3, 1};
  RigCamera& rigCamera = Add<RigCamera>("Rig", {1, 1, -5});
  rigCamera.lookAt = group.object;
  rigCamera.picturePlace = {0.25f, 0.7f};
  world.Frame(0.1);
  Vec3 shown = camera.ToScreen({-3, 3, 6});
  EXPECT_NEAR(shown.x, 50, 0.1f);
  EXPECT_NEAR(shown.y, 70, 0.1f);
  EXPECT_NEAR((camera.object->transform.rotation() * Vec3(1, 0, 0)).y, 0, 1e-5f);  // the picture isn't tilted
}

TEST_F(WorldViewTest, ParticlesLiveAsLongAsTheyShould) {
  Object& object = *world.Create("Sparks");
  object.SetActive(false);
  Particles& sparks = object.Add<Particles>();
  sparks.rate = 19;
  sparks.maximum = 15;
  sparks.speed = {2, 2};
  sparks.spread = 0;
  object.SetActive(true);
  for (int i = 0; i < 5; i++) world.Frame(0.1);
  EXPECT_EQ(sparks.live().size(), 10u);
  EXPECT_NEAR(sparks.live().front().place.y, 1, 0.01f);
  for (int i = 0; i < 4; i++) world.Frame(0.1);
  EXPECT_EQ(sparks.live().size(), 15u);
  sparks.Pause();
  world.Frame(0.3);
  EXPECT_EQ(sparks.live().size(), 15u);
  sparks.live().front().left = 0.01f;  // as code that moves particles may do
  sparks.Play();
  sparks.Stop();
  world.Frame(0.05);
  EXPECT_EQ(sparks.live().size(), 14u);
  Particles& smoke = Add<Particles>("Smoke");
  smoke.rate = 0;
  smoke.burst = 3;
  sparks.subEmitters = {&smoke};
  Vec3 place = sparks.live().front().place;
  sparks.Trigger(0, sparks.live().front());
  ASSERT_EQ(smoke.live().size(), 3u);
  EXPECT_TRUE(AlmostEqual(smoke.live()[0].place, place));
  smoke.Play();  // this does nothing, as it is already playing
  smoke.object->SetActive(false);
  smoke.object->SetActive(true);  // it begins again without the old particles
  EXPECT_EQ(smoke.live().size(), 3u);
  for (int i = 0; i < 10; i++) world.Frame(0.1);
  EXPECT_TRUE(sparks.live().empty());
}

TEST_F(WorldViewTest, ParticlesSwirlWhereTheyBeganWhenTheirObjectMovesOn) {
  Particles& leaves = Add<Particles>("Leaves");
  leaves.rate = 0;
  leaves.shape = ParticleShape::Circle;
  leaves.extent = Vec3(1);
  leaves.speed = {0, 0};
  leaves.life = {9, 9};
  leaves.swirl = 180;
  leaves.Emit(1);
  Vec3 start = leaves.live().at(0).place;
  leaves.object->transform.SetPosition({100, 0, 0});
  for (int i = 0; i < 10; i++) world.Frame(0.1);
  EXPECT_LT(glm::distance(leaves.live().at(0).place, -start), 0.01f);
}

TEST_F(WorldViewTest, ATrailEndsWhereTimeSaysAndStandsStillWithIt) {
  Trail& trail = Add<Trail>("Trail");
  trail.seconds = 0.35f;
  trail.width = 0;
  for (int i = 1; i <= 10; i++) {
    trail.object->transform.SetPosition({float(i), 0, 0});
    world.Frame(0.1);
  }
  EXPECT_EQ(trail.bounds().low.x, 7);
  trail.timeScale = 0;
  world.Frame(0.3);
  EXPECT_EQ(trail.bounds().low.x, 7);
}

TEST_F(SeenTest, DetailFollowsTheSizeInThePicture) {
  DetailLevels& levels = Add<DetailLevels>("Thing", {0, 0, 2});
  for (const char* name : {"Fine", "Coarse"}) {
    SpriteRenderer& square = AddSquare(name, 2, {});
    square.object->SetParent(levels.object, Keep::World);
    levels.levels.push_back(square.object);
  }
  levels.heights = {0.1f};
  camera.Render();
  EXPECT_EQ(levels.level(), 0);
  levels.object->transform.SetPosition({0, 0, 20});
  camera.Render();
  EXPECT_EQ(levels.level(), 1);
  EXPECT_FALSE(levels.levels[0]->IsActive());
  levels.Force(0);
  camera.Render();
  EXPECT_EQ(levels.level(), 0);
}
