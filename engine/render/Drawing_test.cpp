// Tests of textures, materials and pictures that are read back. No display is needed.
#include <GLES3/gl3.h>
#include <dlfcn.h>

#include "engine/base/MainLoop.h"
#include "engine/device/Display.h"
#include "engine/render/CardQueue.h"
#include "engine/render/Material.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Sprite.h"
#include "engine/render/Window.h"
#include "engine/testing/Testing.h"

namespace {
// Reading back takes a while, so this runs frames of no duration until the task is done, and then
// takes its result.
Picture Arrived(Task<Picture> task) {
  MainLoop::Get().RunUntil(
      [&] {
        MainLoop::Get().RunFrame(0);
        return task.Done();
      },
      10);
  return task.Get();
}

Picture Plain(int width, int height, std::array<uint8_t, 4> colour) {
  Picture picture(width, height);
  // The pixels are bytes, four to a pixel, so i % 4 picks the channel.
  for (size_t i = 0; i < picture.pixels.size(); i++) picture.pixels[i] = colour[i % 4];
  return picture;
}

struct DrawingTest : testing::Test {
  // Every test of this fixture has its own open window, and with it a graphics context, from
  // beginning to end.
  Window window{{.width = 64, .height = 48, .headless = true}};
};

bool s_driverIsLost = false;
}  // namespace

/// Replaces the driver's own function.
extern "C" GLenum glGetError() {
  constexpr GLenum contextLost = 0x0507;
  // The program's own glGetError is found before the library's. RTLD_NEXT looks behind it for the
  // real one; calling it by name would only come back here.
  return s_driverIsLost ? contextLost : reinterpret_cast<decltype(glGetError)*>(dlsym(RTLD_NEXT, "glGetError"))();
}

TEST_F(DrawingTest, AMaterialIsDrawnOverATexture) {
  auto shader = std::make_shared<Shader>("halves", R"(
    #include "screen"
    #pragma blend none
    uniform sampler2D _MainTex;
    uniform vec4 _Color;  // = 1 1 1 1
    #ifdef FRAGMENT
    void main() { colour = uv.y < 0.5 ? texture(_MainTex, uv) : _Color; }
    #endif)");
  Material material(shader);
  // The texture gets its size and a function instead of pixels, so they are read only when
  // somebody needs them.
  std::function<Picture()> read = [] { return Plain(2, 2, {0, 0, 255, 255}); };  // as what is loaded before the window opens
  material.SetMainTexture(Asset<Texture>::Of(std::make_shared<Texture>(IVec2(2, 2), read, "early", TextureLook{})));
  material.Set("_Color", Colour{1, 0, 0, 1});
  // Setting an unknown value is logged and otherwise ignored, so the drawing below still works.
  ExpectLog("shader halves has no value _Shine");
  material.Set("_Shine", 1);

  RenderTexture target({4, 4});
  {
    // The inner block ends the drawing into the target before it is read back.
    DrawInto into(target);
    DrawOver(material);
  }
  Picture drawn = Arrived(target.ReadBack());
  // The middle of row 1 is at uv.y = 1.5 / 4 = 0.375, which takes the blue texture. Row 2 is at
  // 0.625 and takes the red _Color.
  EXPECT_EQ(std::vector(drawn.At(3, 1), drawn.At(3, 1) + 4), (std::vector<uint8_t>{0, 0, 255, 255}));
  EXPECT_EQ(std::vector(drawn.At(0, 2), drawn.At(0, 2) + 4), (std::vector<uint8_t>{255, 0, 0, 255}));
}

TEST_F(DrawingTest, ATextureShownSmallIsTheMeanOfItsPixels) {
  Picture stripes(16, 16);
  // i / 4 is the number of the pixel. As the width is even, whole columns alternate between 0 and
  // 200, and their mean is 100.
  for (size_t i = 0; i < stripes.pixels.size(); i++) stripes.pixels[i] = i / 4 % 2 ? 200 : 0;
  Material material(std::make_shared<Shader>("copy",
                                             "#include \"screen\"\nuniform sampler2D _MainTex;\n#ifdef FRAGMENT\nvoid main() { "
                                             "colour = texture(_MainTex, uv); }\n#endif"));
  material.SetMainTexture(NewTexture(stripes, "stripes", {.mipmaps = true}));
  RenderTexture target({2, 2});
  {
    DrawInto into(target);
    DrawOver(material);
  }
  EXPECT_NEAR(*Arrived(target.ReadBack()).At(1, 1), 100, 1);
}

TEST_F(DrawingTest, MemoryThatIsUsedAgainStartsTransparent) {
  // The first round leaves its target white. If the second gets the same memory, it must not see
  // that.
  for (int i = 0; i < 2; i++) {
    RenderTexture target({20, 10}, true);
    EXPECT_EQ(Arrived(target.ReadBack()), Picture(20, 10));
    target.Clear({1, 1, 1, 1});
  }
}

TEST_F(DrawingTest, WhatIsLoadedReachesTheCardBeforeItShows) {
  Asset<Texture> first = NewTexture(Plain(2, 2, {9, 9, 9, 9})), second = NewTexture(Plain(2, 2, {9, 9, 9, 9}));
  for (const Asset<Texture>& texture : {first, second}) {
    texture->KeepOnCardOnly([] { return Picture(2, 2); });
    Asset<Sprite> sprite = Asset<Sprite>::Of(std::make_shared<Sprite>());
    // The sprite's record is built by hand, so that AddTexturesOf has to find the texture through
    // what the sprite needs.
    sprite.record()->needs = {texture.record()};
    CardQueue::AddTexturesOf(sprite.record());
  }
  // The queue holds only weak pointers, so the steps of this texture now do nothing, and those of
  // the second must still be reached.
  first = {};                                                                          // it isn't used any more
  for (int frame = 0; frame < 10 && second->picture(); frame++) CardQueue::Advance();  // each takes only a few milliseconds
  // Once it is on the card, the texture has let go of its pixels in memory, since it was told how
  // to get them again.
  EXPECT_FALSE(second->picture());
}

TEST_F(DrawingTest, TheWindowCanBeResizedAndRead) {
  Display().SetSize(100, 30, false);
  EXPECT_EQ(window.FollowDisplay(), IVec2(100, 30));
  window.Begin({0, 1, 0, 1});
  // Begin has filled the window with green, and the picture is read before Present.
  EXPECT_EQ(Arrived(ReadBackTarget()), Plain(100, 30, {0, 255, 0, 255}));
  window.Present();
}

TEST_F(DrawingTest, ALostDriverIsToldToPeople) {
  s_driverIsLost = true;
  EXPECT_THROW(window.Present(), std::runtime_error);
  // The flag is static, so it must be reset before anything else asks for errors. Then the same
  // window presents normally again.
  s_driverIsLost = false;
  window.Present();
}

TEST_F(DrawingTest, AShaderWithAMistakeDrawsNothing) {
  ExpectLog("shader broken:");
  // GLSL ES doesn't convert a number to a vec4 by itself, so this shader fails to compile.
  Material material(
      std::make_shared<Shader>("broken", "#include \"screen\"\n#ifdef FRAGMENT\nvoid main() { colour = 1; }\n#endif"));
  EXPECT_FALSE(material.Use());
  // The second call must fail as well, not only the one that first tried to compile.
  EXPECT_FALSE(material.Use());
}

// Uses no fixture, so the texture is made without a window. Each window has another context, so
// OnCard must upload it anew for the second.
TEST(TextureTest, OutlivesItsWindow) {
  Asset<Texture> texture = NewTexture(Plain(2, 2, {9, 9, 9, 9}));
  for (int i = 0; i < 2; i++) {
    Window window({.width = 8, .height = 8, .headless = true});
    EXPECT_NE(texture->OnCard(), 0u);
  }
}
