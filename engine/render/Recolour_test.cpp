#include "engine/render/Recolour.h"

#include "engine/base/MainLoop.h"
#include "engine/device/Files.h"
#include "engine/render/Material.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Window.h"
#include "engine/testing/Testing.h"

namespace {
/// A picture that changes from one side to the other, and may have holes.
Picture Pattern(int width, int height, bool opaque, int seed) {
  Picture picture(width, height);
  for (int y = 0; y < height; y++)
    for (int x = 0; x < width; x++) {
      int opacity = opaque ? 255 : (x / 4 + y / 4) % 3 * 127;
      for (int i = 0; i < 3; i++) picture.At(x, y)[i] = uint8_t((x * 9 + y * (i + 2) * 5 + seed * 31) % 128 * opacity / 255);
      picture.At(x, y)[3] = uint8_t(opacity);
    }
  return picture;
}

int LargestDifference(const Picture& a, const Picture& b) {
  int largest = 0;
  for (size_t i = 0; i < a.pixels.size(); i++) largest = std::max(largest, std::abs(a.pixels[i] - b.pixels[i]));
  return largest;
}
}  // namespace

TEST(RecolourTest, TheCardAndTheProcessorAgree) {
  Picture base = Pattern(24, 20, false, 0), mask = Pattern(24, 80, true, 1), light = Pattern(12, 10, true, 2);
  Window window({.headless = true});
  for (bool twelve : {false, true}) {
    std::string file = twelve ? "content/shaders/bake_v2.shader" : "content/shaders/bake.shader";
    Material material(std::make_shared<Shader>(file, ReadFile(file)));
    material.SetMainTexture(NewTexture(base));
    material.Set("_colorMaskTexture", NewTexture(mask));
    material.Set("_lightingTexture", NewTexture(light));
    std::vector<AreaColour> colours;
    for (int i = 1; i <= (twelve ? 12 : 4); i++) {
      Colour low{float(i) / 12, 0.5f, 1, 1}, high{1, float(i) / 12, 0.2f, 1};
      std::string name = (twelve ? "Color" : "_color") + std::to_string(i);
      bool fades = twelve ? i > 8 : i < 4;
      material.Set(name + (twelve && fades ? "_Base" : ""), low);
      if (fades) material.Set(name + "_Top", high);
      colours.push_back(fades ? AreaColour(low, high) : AreaColour(low));
    }
    RenderTexture target({24, 20});
    {
      DrawInto into(target);
      DrawOver(material);
    }
    Task<Picture> drawn = target.ReadBack();
    while (!drawn.Done()) MainLoop::Get().RunFrame(0);
    EXPECT_LE(LargestDifference(drawn.Get(), Recolour(base, &mask, &light, colours)), 2) << file;
  }
}

TEST(RecolourTest, WithoutMaskAndLightNothingChanges) {
  Picture base = Pattern(8, 8, false, 0);
  EXPECT_EQ(Recolour(base, nullptr, nullptr, {Colour{1, 0, 0, 1}}), base);
}
