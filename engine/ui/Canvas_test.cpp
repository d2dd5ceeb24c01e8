// What canvases draw, and what pointers meet on them.
#include "engine/ui/Canvas.h"

#include "engine/assets/AssetStore.h"
#include "engine/device/Display.h"
#include "engine/device/Files.h"
#include "engine/objects/Classes.h"
#include "engine/objects/TemplateData.h"
#include "engine/render/Loaders.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Window.h"
#include "engine/render/world/SpriteRenderer.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "engine/ui/Image.h"
#include "engine/ui/ImageEffect.h"
#include "engine/ui/Label.h"
#include "engine/ui/Shapes.h"
#include "engine/ui/driver/SeenObjects.h"

namespace {
class Refuser : public Component, public HitFilter {
 public:
  bool AcceptsHit(Vec2) const override { return false; }
  COMPONENT(Refuser, Component)
};

struct CanvasTest : testing::Test {
  Client client;
  CanvasTest() { RegisterClasses<Refuser>(); }

  Object& Build(std::string_view text) {
    Object& root = *client.world.Instantiate(ReadTemplate(text));
    client.world.Frame(0.01);
    return root;
  }
  /// The blue part of each quad's colour, from the lowest to the topmost; 255 is white.
  std::string Drawn() {
    client.world.Frame(0.01);
    std::string colours;
    std::vector<const CanvasTree::Layer*> layers;
    for (auto& tree : client.canvases.UpToDate())
      for (auto& layer : tree->layers()) layers.push_back(layer.get());
    std::ranges::stable_sort(layers, {}, &CanvasTree::Layer::order);
    for (auto* layer : layers)
      for (size_t i = 0; i < layer->list.corners().size(); i += 4) {
        Colour32 colour = layer->list.corners()[i].colour;
        colours += (colours.empty() ? "" : " ") + std::to_string(colour.b);
        if (colour.a < 255) colours += "/" + std::to_string(colour.a);
      }
    return colours;
  }
  std::string HitNames(Vec2 point) {
    std::string names;
    for (Object* hit : Hits(point)) names += (names.empty() ? "" : " ") + hit->name;
    return names;
  }
};
}  // namespace

TEST_F(CanvasTest, DrawsInTheTreesOrderAndKeepsWhatHasNotChanged) {
  Object& root = Build(R"(Canvas Root
  Image A  color=#000001
    Image B  color=#000002
  Object Popup
    + Canvas  order=1
    Image C  color=#000003
      + Image  color=#000005
  Image D  color=#000004
    + CanvasGroup  alpha=0.2
)");
  EXPECT_EQ(Drawn(), "1 2 4/51 3 5");
  root.Child("Popup")->Get<Canvas>()->SetEnabled(false);
  root.Child("A")->SetIndex(3);
  root.Child("A/B")->Get<Image>()->SetColor({0, 0, 9 / 255.f, 1});
  EXPECT_EQ(Drawn(), "4/51 1 9");
  root.Get<Canvas>()->SetEnabled(false);
  EXPECT_EQ(Drawn(), "");
}

TEST_F(CanvasTest, UnitsFollowTheScreenSoThatTheReferenceAlwaysFits) {
  Object& root = Build("Canvas Root  reference=1000,500\n  Image Corner  at=topRight size=10,10\n");
  struct {
    IVec2 screen;
    Vec2 units;
  } cases[] = {{{1000, 500}, {1000, 500}}, {{2000, 500}, {2000, 500}}, {{2000, 2000}, {1000, 1000}}};
  for (auto& c : cases) {
    client.canvases.SetScreen(c.screen);
    client.world.Frame(0.01);
    EXPECT_EQ(root.rect()->size(), c.units);
    EXPECT_EQ(Vec2(root.Child("Corner")->rect()->Corners()[2]), Vec2(c.screen));
  }
}

TEST_F(CanvasTest, ASafeAreaKeepsItsEdgesOffWhatIsCovered) {
  Object& root = Build(R"(Canvas Root  reference=500,250
  Object Page  at=fill
    + SafeArea
    Image Wide  at=fill margin=10,0,0,0
      + SafeArea
    Image Middle  at=center
  Image Bar  at=wideBottom size=0,40
    + SafeArea  edges=0,0,0,1
    Image Button  at=left size=40,40
      + SafeArea
)");
  client.canvases.SetScreen({1000, 500});
  auto area = [&](const char* path) {
    std::array<Vec3, 4> corners = root.Child(path)->rect()->Corners();
    return Vec4(Vec2(corners[0]), Vec2(corners[2]));
  };
  auto show = [&](Vec4 covered) {
    Display().covered = covered;
    client.world.Frame(0.01);
  };
  show({100, 0, 20, 30});
  EXPECT_EQ(area("Page/Wide"), Vec4(120, 30, 980, 500));
  EXPECT_EQ(area("Page/Middle"), Vec4(440, 165, 640, 365));
  EXPECT_EQ(area("Bar"), Vec4(0, 30, 1000, 110));
  EXPECT_EQ(area("Bar/Button"), Vec4(100, 30, 180, 110));
  show({0, 0, 100, 0});  // the phone was turned
  EXPECT_EQ(area("Page/Wide"), Vec4(20, 0, 900, 500));
  EXPECT_EQ(area("Bar/Button"), Vec4(0, 0, 80, 80));
  show({0, 0, 0, 0});
}

TEST_F(CanvasTest, WhatGrowsIsDrawnAnewForItsSize) {
  Object& root = Build(R"(Canvas Root  reference=0,0
  Object Small  scale=0
    Label Text  text=Vornhelm size=300,50
    Image Picture  size=200,200
  Object Large
    Label Text  text=Vornhelm size=300,50
    Image Picture  size=200,200
)");
  Asset<Sprite> sprite = Sprite::Of(NewTexture(Picture(200, 200)));
  for (const char* path : {"Small/Picture", "Large/Picture"}) root.Child(path)->Get<Image>()->SetSprite(sprite);
  auto sources = [&] {
    client.world.Frame(0.01);
    std::vector<Vec2> found;
    for (const ShapeCorner& corner : client.canvases.UpToDate()[0]->layers()[0]->list.corners()) found.push_back(corner.uv);
    return found;
  };
  for (float scale : {0.f, 0.1f, 0.5f, 1.f, 1.f}) {
    root.Child("Small")->transform.SetLocalScale(scale);
    sources();
  }
  std::vector<Vec2> all = sources();
  size_t half = all.size() / 2;
  EXPECT_EQ(half, 9 * 4u);
  EXPECT_EQ(std::vector(all.begin(), all.begin() + long(half)), std::vector(all.begin() + long(half), all.end()));
}

TEST_F(CanvasTest, AnEffectChangesOnlyItsOwnPicture) {
  Object& root = Build(R"(Canvas Root
  Image Card  color=#000080
    + ImageEffect  effectFactor=0.5 effectColor=#808080
    Image Face  color=#000080
)");
  EXPECT_EQ(Drawn(), "64 128");
  auto grey = [&] { return client.canvases.UpToDate()[0]->layers()[0]->list.corners()[0].extra.x; };
  EXPECT_FLOAT_EQ(grey(), 0.5f);
  root.Child("Card")->Get<ImageEffect>()->SetEffectFactor(0);
  root.Child("Card")->Get<ImageEffect>()->SetEffectColor({0, 0, 0, 1}, 0);
  EXPECT_EQ(Drawn(), "128 128");
  EXPECT_FLOAT_EQ(grey(), 0);
}

TEST_F(CanvasTest, PointersMeetTheTopmostThatMayBeMet) {
  Object& root = Build(R"(Canvas Root  reference=0,0
  Image Back  at=fill
  Object Window  at=bottomLeft size=200,200
    + Mask
    Image Wide  at=bottomLeft size=400,100
      Image Front  at=bottomLeft size=50,50
        Image Quiet  at=fill hit=no
  Object Popup  at=bottomLeft size=50,50
    + Canvas
    HitArea Cover  at=fill
)");
  EXPECT_EQ(HitNames({10, 10}), "Cover Front Wide Back");
  EXPECT_EQ(HitNames({150, 50}), "Wide Back");
  EXPECT_EQ(HitNames({250, 50}), "Back");
  root.Child("Popup")->Get<Raycaster>()->SetEnabled(false);
  EXPECT_EQ(HitNames({10, 10}), "Front Wide Back");
  root.Child("Window")->Add<CanvasGroup>().SetTouchable(false);
  EXPECT_EQ(HitNames({10, 10}), "Back");
  root.Child("Window")->Get<CanvasGroup>()->SetTouchable(true);
  root.Child("Window/Wide")->Add<Refuser>();
  EXPECT_EQ(HitNames({10, 10}), "Back");
  client.world.Destroy(&root);
  EXPECT_EQ(HitNames({10, 10}), "");
}

TEST_F(CanvasTest, TurnedAndScaledObjectsAreMetWhereTheyShow) {
  Build("Canvas Root  reference=0,0\n  Image Bar  at=bottomLeft pos=100,100 size=200,10 pivot=0,0.5 turn=90 scale=2\n");
  EXPECT_EQ(HitNames({100, 490}), "Bar");
  EXPECT_EQ(HitNames({109, 300}), "Bar");
  EXPECT_EQ(HitNames({111, 300}), "");
  EXPECT_EQ(HitNames({150, 100}), "");
}

TEST_F(CanvasTest, APictureIsMetWhereItIsOpaque) {
  Object& root = Build("Canvas Root  reference=0,0\n  Image Frame  at=bottomLeft size=300,100 hitAlpha=0.5\n");
  Picture pixels(30, 10);  // opaque but for its middle third
  for (size_t i = 0; i < pixels.pixels.size(); i++) pixels.pixels[i] = i / 4 % 30 / 10 == 1 ? 0 : 255;
  Asset<Sprite> sprite = Sprite::Of(NewTexture(pixels));
  sprite->border = {10, 0, 10, 0};
  Image& image = *root.Child("Frame")->Get<Image>();
  image.SetSprite(sprite);
  struct {
    ImageType type;
    float pixelScale, lastMet;  // from the left
  } cases[] = {{ImageType::Simple, 1, 99}, {ImageType::Sliced, 1, 9}, {ImageType::Sliced, 3, 29}};
  for (auto& c : cases) {
    image.SetType(c.type);
    image.SetPixelScale(c.pixelScale);
    EXPECT_EQ(HitNames({c.lastMet, 50}), "Frame") << c.lastMet;
    EXPECT_EQ(HitNames({c.lastMet + 2, 50}), "") << c.lastMet;
    EXPECT_EQ(HitNames({300 - c.lastMet, 50}), "Frame") << c.lastMet;
  }
}

TEST_F(CanvasTest, ABrokenPictureIsGreyAndTold) {
  RegisterRenderLoaders();
  Files().cache.Write("broken/photo.png", "no picture");
  Assets().catalogue.AddFolder(Files().cache.Path("broken"));
  ExpectLog("picture photo can't be shown");
  Object& root = Build("Canvas Root\n  Image Photo\n");
  root.Child("Photo")->Get<Image>()->SetSprite(Sprite::Of(Assets().Now<Texture>("photo")));
  EXPECT_EQ(Drawn(), "128/128");
}

TEST_F(CanvasTest, ALabelTellsItsTextAndItsLinks) {
  Object& root = Build(R"(Canvas Root  reference=0,0
  Label Terms  at=bottomLeft size=600,50 text="<b>Read</b> <link=https://a.example>this</link>" fontSize=40
)");
  Label& label = *root.Child("Terms")->Get<Label>();
  EXPECT_EQ(label.ShownText(), "Read this");
  EXPECT_EQ(label.LinkAt({10, 25}), "");
  EXPECT_EQ(label.LinkAt({label.PreferredSize(0).x - 10, 25}), "https://a.example");
  label.SetPlain("<b>Bob</b>");
  EXPECT_EQ(label.ShownText(), "<b>Bob</b>");
}

TEST_F(CanvasTest, WhatACameraShowsLiesBelowCanvasesOfTheScreen) {
  Object& root = Build(R"(Object Scene
  Camera Eye
  Object World
    + Canvas  order=5 camera=Eye
    Image Bubble  at=fill
  Object Screen
    + Canvas
    Image Button  at=fill)");
  EXPECT_EQ(HitNames({5, 5}), "Button Bubble");
  root.Below<Camera>()->SetEnabled(false);
  EXPECT_EQ(HitNames({5, 5}), "Button");
}

TEST_F(CanvasTest, ThroughACameraItIsPartOfThePicture) {
  Window window({.width = 64, .height = 64, .headless = true});
  Object& root = Build(R"(Object Scene
  Camera Eye
  Object Screen
    + Canvas  reference=0,0
    Image Cover  at=tallLeft size=10,0 color=#ff0000)");
  Camera& eye = *root.Below<Camera>();
  eye.SetTarget(std::make_shared<RenderTexture>(IVec2(20, 16), true));
  auto leftAndRight = [&] {
    eye.Render();
    Task<Picture> task = eye.target()->ReadBack();
    while (!task.Done()) client.world.Frame(0.01);
    Picture picture = task.Get();
    return std::pair(int(picture.At(5, 8)[0]), int(picture.At(15, 8)[0]));
  };
  EXPECT_EQ(leftAndRight(), std::pair(0, 0));
  EXPECT_EQ(HitNames({5, 8}), "Cover");
  Canvas& canvas = *root.Below<Canvas>();
  canvas.SetCamera(&eye);
  EXPECT_EQ(leftAndRight(), std::pair(255, 0));
  EXPECT_EQ(canvas.object->rect()->size(), Vec2(20, 16));
  EXPECT_EQ(HitNames({5, 8}), "");
  canvas.SetCamera({});
  EXPECT_EQ(leftAndRight(), std::pair(0, 0));
  EXPECT_EQ(HitNames({5, 8}), "Cover");
}

TEST_F(CanvasTest, WhatIsHiddenNeitherShowsNorIsSeen) {
  Window window{{.width = 64, .height = 64, .headless = true}};
  client.canvases.SetScreen(window.FollowDisplay());
  Build("Canvas Below  reference=0,0\n  Image Red  at=fill color=#ff0000");
  Object& above = Build("Canvas Above  reference=0,0 order=9 hidesAll=yes\n  Image Green  at=tallLeft size=32,0 color=#00ff00");
  auto rightSide = [&] {
    Display().stale = true;
    client.world.Frame(0.01);
    Task<Picture> task = ReadBackTarget();
    while (!task.Done()) client.world.Frame(0.01);
    return int(*task.Get().At(50, 32));
  };
  EXPECT_EQ(rightSide(), 0);
  EXPECT_TRUE(SeenObjects("Red").empty());
  EXPECT_EQ(SeenObjects("Green").size(), 1u);
  above.Get<Canvas>()->SetEnabled(false);
  EXPECT_EQ(rightSide(), 255);
  EXPECT_EQ(SeenObjects("Red").size(), 1u);
  // An inner one hides as much, while it shows.
  Object& outer = Build("Canvas Outer  reference=0,0 order=10\n  Canvas Inner  at=fill hidesAll=yes");
  EXPECT_EQ(rightSide(), 0);
  outer.Child("Inner")->SetActive(false);
  EXPECT_EQ(rightSide(), 255);
}

TEST_F(CanvasTest, TheScreenIsDrawnOnlyWhenSomethingOnItHasChanged) {
  Window window{{.width = 64, .height = 64, .headless = true}};
  client.canvases.SetScreen({64, 64});
  Object& root = Build(R"(Canvas Root
  Label Text  size=50,20 text=one
  RawImage Portrait  size=20,20
)");
  Object& eye = *client.world.Create("Eye");
  Camera& camera = eye.Add<Camera>();
  Object& thing = *client.world.Create("Thing");
  thing.transform.SetPosition({0, 0, 5});
  SpriteRenderer& picture = thing.Add<SpriteRenderer>();
  picture.SetSprite(Sprite::Of(NewTexture(Picture(2, 2))));
  RenderTexture portrait({8, 8});
  root.Child("Portrait")->Get<RawImage>()->SetTexture(portrait.texture());
  auto draws = [&] {
    window.FollowDisplay();  // moves the shaders' time, which nothing here reads
    client.world.Frame(0.01);
    return client.canvases.HasDrawnScreen();
  };
  EXPECT_TRUE(draws());

  Label& text = *root.Child("Text")->Get<Label>();
  struct {
    const char* name;
    std::function<void()> change;
    bool isSeen = true;
  } cases[] = {
      {"another text", [&] { text.SetText("two"); }},
      {"the same text", [&] { text.SetText("two"); }, false},
      {"marked, but as it was", [&] { text.MarkChanged(); }, false},
      {"a camera moves",
       [&] {
         eye.transform.SetPosition({1, 0, 0});
       }},
      {"what it sees moves",
       [&] {
         thing.transform.SetPosition({1, 0, 5});
       }},
      {"something behind it moves",
       [&] {
         client.world.Create("Other")->transform.SetPosition({1, 0, -5});
       },
       false},
      {"a colour",
       [&] {
         picture.color = {1, 0, 0, 1};
       }},
      {"a material's value", [&] { picture.OwnMaterial().Set("_Flash", 0.5f); }},
      {"a portrait is drawn",
       [&] {
         portrait.Clear({1, 0, 0, 1});
       }},
      {"the camera goes", [&] { camera.SetEnabled(false); }},
      {"what nobody sees moves",
       [&] {
         thing.transform.SetPosition({0, 0, 5});
       },
       false},
      {"the window lost its picture", [&] { Display().stale = true; }},
  };
  for (auto& each : cases) {
    for (int i = 0; i < 3; i++) draws();  // a new material is told from its former self once
    EXPECT_FALSE(draws()) << "before: " << each.name;
    each.change();
    EXPECT_EQ(draws(), each.isSeen) << each.name;
  }
}

TEST_F(CanvasTest, HalfThePicturesWillDoWhileOnlyWhatNeverEndsMoves) {
  Window window{{.width = 64, .height = 64, .headless = true}};
  client.canvases.SetScreen({64, 64});
  Object& root = Build("Canvas Root  reference=0,0\n  Image Bird  size=8,8\n  Image Guest  size=8,8 active=no");
  Object& eyes = *client.world.Create("Eyes");
  bool mayRest = true;
  client.world.At(Phase::Tweens).Connect(client.world, [&] {
    if (mayRest) client.canvases.MayRest();
  });
  auto picturesOfASecond = [&] {
    int drawn = 0;
    for (int i = 0; i < 60; i++) {
      root.Child("Bird")->rect()->SetPosition({float(i % 9 + 1), 0});
      eyes.SetActive(i % 20 > 0);  // a blink in the world is no news
      client.world.Frame(1 / 60.0);
      drawn += client.canvases.HasDrawnScreen();
    }
    return drawn;
  };
  auto afterAWhile = [&] {
    for (int i = 0; i < 4; i++) picturesOfASecond();
    return picturesOfASecond();
  };
  struct {
    const char* name;
    std::function<void()> change;
  } cases[] = {
      {"a touch",
       [&] {
         client.input.Press({1, 1});
         client.input.Release({1, 1});
       }},
      {"something comes", [&] { root.Child("Guest")->SetActive(true); }},
      {"a feast", [&] { mayRest = false; }},
  };
  EXPECT_EQ(picturesOfASecond(), 60);
  for (auto& each : cases) {
    EXPECT_EQ(afterAWhile(), 30) << "before: " << each.name;
    each.change();
    EXPECT_EQ(picturesOfASecond(), 60) << each.name;
  }
  EXPECT_EQ(afterAWhile(), 60);
}
