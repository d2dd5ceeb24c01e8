// Tests how canvases look: pictures from the atlas and from textures of their own, masks and materials.
#include "engine/base/MainLoop.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Window.h"
#include "engine/render/canvas/Atlas.h"
#include "engine/render/canvas/DrawList.h"
#include "engine/render/canvas/ImageShape.h"
#include "engine/testing/Testing.h"

namespace {
constexpr Colour red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1}, none{0, 0, 0, 0};

struct CanvasDrawingTest : testing::Test {
  Window window{{.headless = true}};
  RenderTexture target{{40, 40}, true};
  DrawList list;
  Picture drawn;

  CanvasDrawingTest() { Atlas::Get().BeginFrame(); }

  static Asset<Sprite> Plain(IVec2 size, Colour colour) {
    Picture picture(size.x, size.y);
    Colour32 bytes(colour);
    for (size_t i = 0; i < picture.pixels.size(); i += 4) {
      const uint8_t pixel[] = {bytes.r, bytes.g, bytes.b, bytes.a};
      std::copy(pixel, pixel + 4, &picture.pixels[i]);
    }
    return Sprite::Of(NewTexture(std::move(picture)));
  }
  static Shape Show(const Asset<Sprite>& sprite, Area area, Colour colour = {}) {
    Shape shape;
    AddImage(shape, sprite.Get(), area, {}, colour);
    return shape;
  }
  void Add(const Shape& shape, const Asset<Material>& material = {}) { list.Add(shape, Placing(1), 1, material); }
  void Draw() {
    target.Clear();
    {
      DrawInto into(target);
      list.Draw(DrawList::OverScreen(target.size()));
    }
    Task<Picture> reading = target.ReadBack();
    while (!reading.Done()) MainLoop::Get().RunFrame(0);
    drawn = reading.Get();
  }
  Colour At(int x, int y) const {
    const uint8_t* pixel = drawn.At(x, y);
    return {float(pixel[0]) / 255, float(pixel[1]) / 255, float(pixel[2]) / 255, float(pixel[3]) / 255};
  }
};
}  // namespace

TEST_F(CanvasDrawingTest, SmallAndLargePicturesLieInTheirOrder) {
  Asset<Sprite> small = Plain({8, 8}, red), large = Plain({600, 8}, green);
  Add(Show(small, {0, 0, 20, 40}));
  Add(Show(large, {10, 0, 20, 40}));
  Add(Show({}, {20, 0, 20, 40}, blue));
  Draw();
  EXPECT_EQ(At(5, 5), red);
  EXPECT_EQ(At(15, 39), green);
  EXPECT_EQ(At(20, 0), blue);
  // The atlas is already on the graphics card. Later pictures must still find a place there, even if it has to grow.
  list.Clear();
  std::vector<Asset<Sprite>> more;
  for (int i = 0; i < 60; i++) more.push_back(Plain({500, 500}, i % 2 ? green : red));  // four of them fill a page
  for (size_t i = 0; i < more.size(); i++) Add(Show(more[i], {float(i % 12) * 3, 0, 3, 20}));
  Add(Show(small, {0, 20, 20, 20}));
  Draw();
  for (int i = 0; i < 12; i++) EXPECT_EQ(At(i * 3 + 1, 5), i % 2 ? green : red) << i;
  EXPECT_EQ(At(5, 30), red);
}

TEST_F(CanvasDrawingTest, APictureThatIsShownSmallIsSmooth) {
  Picture stripes(160, 160);
  for (int y = 0; y < 160; y++)
    for (int x = 0; x < 160; x++) std::fill_n(stripes.At(x, y), 4, uint8_t(x % 2 * 255));
  Shape shape;
  AddImage(shape, Sprite::Of(NewTexture(stripes)).Get(), {0, 0, 40, 40}, {.screenPixels = 1}, {});
  Add(shape);
  Draw();
  for (int x = 0; x < 40; x++) EXPECT_NEAR(At(x, 20).r, 0.5f, 0.02f) << x;
}

TEST_F(CanvasDrawingTest, MasksNestAndEnd) {
  auto mask = [&](Area area) { list.PushMask(Show({}, area), Placing(1)); };
  mask({0, 0, 30, 40});
  mask({10, 0, 30, 40});
  Add(Show({}, {0, 0, 40, 10}, red));
  list.PopMask();
  Add(Show({}, {0, 10, 40, 10}, green));
  list.PopMask();
  Add(Show({}, {0, 20, 40, 10}, blue));
  Draw();
  EXPECT_EQ(At(5, 5), none);
  EXPECT_EQ(At(20, 5), red);
  EXPECT_EQ(At(35, 5), none);
  EXPECT_EQ(At(5, 15), green);
  EXPECT_EQ(At(35, 15), none);
  EXPECT_EQ(At(35, 25), blue);
}

TEST_F(CanvasDrawingTest, AMaterialChangesOneElement) {
  auto shader = std::make_shared<Shader>("swap", R"(
    #include "canvas"
    uniform sampler2D _Noise;
    uniform float _Amount;  // = 1
    #ifdef FRAGMENT
    void main() { colour = mix(Texel(uv), Texel(uv).brga, _Amount) * texture(_Noise, uv); }
    #endif)");
  auto material = Asset<Material>::Of(std::make_shared<Material>(shader));
  material->Set("_Noise", WhiteTexture());
  for (IVec2 size : {IVec2(8, 8), IVec2(600, 8)}) {
    list.Clear();
    Add(Show(Plain(size, red), {0, 0, 20, 40}));
    Add(Show(Plain(size, red), {20, 0, 20, 40}), material);
    Draw();
    EXPECT_EQ(At(10, 20), red);
    EXPECT_EQ(At(30, 20), green);
  }
}
