// Tests the project's own pictures, which the build has drawn.
#include "engine/render/Loaders.h"

#include <algorithm>
#include <bit>
#include <filesystem>
#include <fstream>
#include <unistd.h>

#include "engine/assets/AssetStore.h"
#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "engine/testing/Testing.h"

namespace {
struct LoadersTest : testing::Test {
  static void SetUpTestSuite() {
    RegisterRenderLoaders();
    AddPictures(1);
  }
};
}  // namespace

TEST_F(LoadersTest, SpritesKnowTheirMeasures) {
  Asset<Sprite> coin = Assets().Now<Sprite>("ui_icons/coin");
  ASSERT_TRUE(coin) << coin.failure();
  EXPECT_EQ(coin->size, Vec2(96, 96));
  EXPECT_FLOAT_EQ(coin->trimmed.left + coin->trimmed.right + float(coin->visible.x), 96);
  EXPECT_GT(coin->trimmed.left, 0);
  IVec2 middle = coin->corner + coin->visible / 2;
  EXPECT_EQ(coin->texture->picture()->At(middle.x, middle.y)[3], 255);
  EXPECT_EQ(Assets().Now<Sprite>("ui_icons/1")->corner, coin->corner);  // texts name the picture by its number

  Asset<Sprite> button = Assets().Now<Sprite>("buttons/button_green");
  EXPECT_EQ(button->border, (Margins{40, 44, 40, 40}));
  EXPECT_TRUE(button->trimmed.IsNone());
  for (const char* needed : {"Art/UI/Lock-512", "Art/circle"}) EXPECT_TRUE(Assets().Now<Sprite>(needed)) << needed;
}

TEST_F(LoadersTest, MonstersComeInPartsWithTheirColours) {
  for (const char* side : {"monsters/emberkit/front", "monsters/emberkit/back"}) {
    Asset<Sprite> monster = Assets().Now<Sprite>(side);
    ASSERT_TRUE(monster) << monster.failure();
    auto part = [&](std::string_view name) { return std::ranges::find(monster->parts, name, &SpritePart::name); };
    ASSERT_NE(part("Head"), monster->parts.end());
    EXPECT_EQ(monster->parts[size_t(part("Head")->parent)].name, "Body");
    Vec2 joint = part("Head")->joint - part("Head")->place;
    EXPECT_TRUE(joint.x > 0 && joint.y > 0 && joint.x < part("Head")->size.x) << side;
    IVec2 inside = part("Body")->corner + IVec2(part("Body")->size * Vec2(0.25f, 0.5f));
    EXPECT_EQ(monster->texture->picture()->At(inside.x, inside.y)[3], 255);
    int maps = std::popcount(unsigned(monster->maskMaps)), below = std::popcount(unsigned(monster->maskMaps & 3));
    int thirdMap = monster->mask->size().y * below / maps;
    EXPECT_GT(monster->mask->picture()->At(inside.x / 2, thirdMap + inside.y / 2)[2], 250);  // this pixel takes the ninth colour
    EXPECT_TRUE(monster->light);
  }
}

TEST_F(LoadersTest, MaterialsAreReadFromText) {
  std::filesystem::path folder = std::filesystem::temp_directory_path() / ("materials" + std::to_string(getpid()));
  std::filesystem::create_directories(folder);
  std::ofstream(folder / "grey.shader")
      << "#include \"screen\"\nuniform sampler2D _MainTex;\nuniform vec4 _Color;\nuniform vec2 _Speed;  // = 1 2\n";
  std::ofstream(folder / "grey.material") << "shader=grey\n_Color=#ff0000  # strong\n_MainTex=pictures/ui_icons-0\n";
  std::ofstream(folder / "broken.material") << "shader=nothing\n";
  Assets().catalogue.AddFolder(folder);

  Asset<Material> grey = Assets().Now<Material>("grey");
  ASSERT_TRUE(grey) << grey.failure();
  EXPECT_EQ(grey->Get("_Color").number, Vec4(1, 0, 0, 1));
  EXPECT_EQ(grey->Get("_Speed").number, Vec4(1, 2, 0, 0));
  EXPECT_TRUE(grey->mainTexture());
  EXPECT_EQ(Assets().Now<Material>("broken").status(), AssetStatus::Failed);
  std::filesystem::remove_all(folder);

  MaterialSlot first(grey), second(grey);
  first.Own().Set("_Speed", Vec2(5, 5));
  first.Own().Set("_Color", Colour{0, 1, 0, 1});
  EXPECT_EQ(first.Get()->Get("_Speed").number, Vec4(5, 5, 0, 0));
  EXPECT_EQ(second.Get()->Get("_Speed").number, Vec4(1, 2, 0, 0));
}
