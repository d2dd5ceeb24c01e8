#include "game/data/MonsterHeads.h"

#include <set>

#include "engine/base/Threads.h"
#include "engine/objects/World.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Window.h"
#include "engine/render/canvas/DrawList.h"
#include "engine/render/canvas/ImageShape.h"
#include "engine/testing/Await.h"
#include "engine/testing/Testing.h"
#include "game/data/GameIcons.h"
#include "game/data/TestGameData.h"
#include "game/data/TextureBaker.h"

namespace {
struct MonsterHeadsTest : testing::Test {
  TestGameData content;
  World world;
  ~MonsterHeadsTest() override {
    CleanHeadSpritesCache();
    TextureBaker::Instance().CleanCache();
  }
  Ref<Image> NewImage() { return &world.Create("Image")->Add<Image>(); }
};
}  // namespace

TEST_F(MonsterHeadsTest, OneBakeServesAllWhoAsk) {
  Ref<Image> first = NewImage(), second = NewImage();
  MonsterSkinData skin("4", "dusk");
  Task<> one = SetImageWithMonsterHead(first, skin), two = SetImageWithMonsterHead(second, skin);
  Await(All(one, two));
  ASSERT_TRUE(first->sprite());
  EXPECT_EQ(first->sprite(), second->sprite());
  EXPECT_EQ(first->sprite()->texture->name.size(), 32u);
  SaveTextureAsPNG(*first->sprite()->texture, Files().cache.Path("head.png"));
  EXPECT_EQ(ReadPicture(Files().cache.Read("head.png")), *first->sprite()->texture->picture());

  skin.ColorIndices[8] = 1;
  Await(SetImageWithMonsterHead(second, skin));
  EXPECT_FALSE(first->sprite() == second->sprite()) << "another colour";
  ReleaseCachedMonsterSkinHeadTexture(skin);
  EXPECT_TRUE(second->sprite()->texture) << "still shown";

  Icon before = first->sprite();
  ExpectLog("no base skin found for monsterRaceId:(999)");
  Await(SetImageWithMonsterHead(first, MonsterSkinData("999")));
  EXPECT_EQ(first->sprite(), before);
}

TEST_F(MonsterHeadsTest, AllAreOneDrawCallAndLeaveTheirMarginsOutOfTheAtlas) {
  DrawList list;
  for (const char* race : {"1", "20", "44"}) {
    Icon head = Await(GetMonsterHead(MonsterSkinData(race, "base")));
    ASSERT_TRUE(head) << race;
    EXPECT_LT(head->visible.x * head->visible.y, 0.97f * head->size.x * head->size.y) << race;
    Shape shape;
    AddImage(shape, head.Get(), {0, 0, 256, 256}, {}, {});
    EXPECT_EQ(shape.corners[0].place, Vec2(head->corner)) << "it stays where it was";
    list.Add(shape, Placing(1, 0, 0, 1, 0, 0));
  }
  EXPECT_EQ(list.batches().size(), 1u);
}

TEST_F(MonsterHeadsTest, TheNewestRequestWins) {
  Ref<Image> image = NewImage();
  Completion<Icon> slow;
  Icon egg = GetSpriteForEgg("EGG_RARE"), chest = Assets().Now<Sprite>("Chests/chest_daily");
  Task<> older = ShowWhenLoaded(image, slow.task());
  Await(ShowWhenLoaded(image, DoneTask(egg)));
  slow.Set(chest);
  Await(older);
  EXPECT_EQ(image->sprite(), egg);
}

TEST_F(MonsterHeadsTest, MissingIconsAreALockOrACircle) {
  Icon lock = Assets().Now<Sprite>("Art/UI/Lock-512");
  EXPECT_EQ(Await(GetSkillIconFromIndex(-1)), lock);
  ExpectLog("Skill icon (index 9999) not found");
  EXPECT_EQ(Await(GetSkillIconFromIndex(9999)), lock);
  std::vector<Icon> kept;  // keeps the sheets loaded, which would otherwise be read again for each head
  std::set<int> icons;
  for (const SkillDef& skill : Tables().SkillDefs) {
    kept.push_back(Await(GetIconForSkill(skill.id)));
    EXPECT_FALSE(kept.back() == lock) << skill.name;
    EXPECT_TRUE(icons.insert(skill.icon).second) << skill.name << " looks like another skill";
  }
  for (const BuffDef& buff : Tables().BuffDefs) {
    kept.push_back(Await(GetIconForBuff(buff.ID())));
    EXPECT_FALSE(kept.back() == lock) << buff.name;
  }
  for (Attribute attribute : AttributesArray) EXPECT_FALSE(GetIconForAttribute(attribute) == lock);
  EXPECT_EQ(GetSpriteForStyle(99), Assets().Now<Sprite>("Art/circle"));
  EXPECT_EQ(GetSpriteForTrainer(77), GetSpriteForTrainer(0));
  EXPECT_EQ(GetSpriteForEgg("?"), GetSpriteForEgg("egg_default"));
  EXPECT_FALSE(GetSpriteForChest("Chest_Daily"));
  EXPECT_TRUE(GetIconForBundle("bundle_4"));
}

TEST_F(MonsterHeadsTest, AFailedBakeCanBeTriedAgain) {
  auto bake = [](Asset<Texture> base) {
    return TextureBaker::Instance().GetBakedTexture(base, {}, {}, ChromaVersion::V1, {{1, 0, 0, 1}}, {}, true);
  };
  Asset<Texture> onlyOnTheCard = Asset<Texture>::Of(std::make_shared<Texture>(IVec2(4, 4)));
  EXPECT_THROW(Await(bake(onlyOnTheCard)), std::runtime_error);
  EXPECT_TRUE(Await(bake(NewTexture(Picture(4, 4)))));
}

TEST_F(MonsterHeadsTest, TheCardBakesTheSamePicture) {
  Window window({.headless = true});
  Asset<Texture> base = Assets().Now<Texture>("monsters/heads/feline"),
                 mask = Assets().Now<Texture>("monsters/heads/feline_mask"),
                 light = Assets().Now<Texture>("monsters/heads/feline_light");
  ColorList colours(12, Colour{0.2f, 0.6f, 0.9f, 1}), tops(12, Colour{0.9f, 0.3f, 0.1f, 1});
  for (ChromaVersion version : {ChromaVersion::V1, ChromaVersion::V2}) {
    auto bake = [&](bool forceCPU) {
      return Await(TextureBaker::Instance().GetBakedTexture(base, mask, light, version, colours, tops, forceCPU, true));
    };
    Material copy(std::static_pointer_cast<Shader>(Assets().Now<Shader>("shaders/bake").record()->value));
    copy.SetMainTexture(bake(false));
    copy.Set("_colorMaskTexture", BlackTexture());
    copy.Set("_lightingTexture", BlackTexture());
    RenderTexture target(base->size());
    {
      DrawInto into(target);
      DrawOver(copy);
    }
    Picture onCard = Await(target.ReadBack()), onProcessor = *bake(true)->picture();
    int worst = 0;
    for (size_t i = 0; i < onCard.pixels.size(); i++) worst = std::max(worst, std::abs(onCard.pixels[i] - onProcessor.pixels[i]));
    EXPECT_LE(worst, 3) << NameOf(version);
  }
}
