#include "game/figures/monsters/MonsterViewRenderController.h"

#include "engine/animation/Animation.h"
#include "engine/base/Threads.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "game/data/TestGameData.h"
#include "game/figures/monsters/classes.h"

TEST(MonsterPreview, RecoloursAndTurnsAMonsterAndMakesAnewOnlyAnotherOne) {
  Client client;
  TestGameData data;
  RegisterAnimation();
  RegisterMonsterFigures();
  Ref<Object> root = client.world.Instantiate(ReadTemplate(R"(Object Root
  + MonsterViewRenderController  stand=Place picture=View
  Camera Eye  pos=0,1,-10
  Object Place
  Canvas Canvas
    CameraImage View  size=300,300 camera=Eye
)"));
  auto& preview = *root->Get<MonsterViewRenderController>();
  auto skinOf = [](const char* race) {
    return MonsterSkinData(std::ranges::find(Tables().MonsterDefs.AsList(), race, &MonsterDef::name)->ID());
  };
  auto set = [&](MonsterSkinData skin, SpriteOrientation orientation) {
    Task<bool> setting = preview.SetMonster(std::move(skin), orientation);
    for (int i = 0; i < 1000 && !setting.Done(); i++) WaitForWorkers(), client.world.Frame(0.02);
    return setting.Done() && setting.Get();
  };
  MonsterSkinData ember = skinOf("Emberkit");
  ember.skinId = "dusk";  // this skin has colours to choose
  ASSERT_TRUE(set(ember, SpriteOrientation::FRONT));
  Ref<MonsterView> first = preview.monsterView();
  std::weak_ptr<AssetRecord> picture = Assets().Load(GetSkinDefForSkin(ember)->monsterSkinPrefab_Front).record();
  client.world.Frame(0.02);
  Vec3 eye = root->Child("Eye")->transform.position();
  first->object->transform.SetLocalPosition({0, 1, 0});  // the monster is in the middle of a jump
  ember.ColorIndices[0] = 0;
  EXPECT_TRUE(set(ember, SpriteOrientation::FRONT));
  client.world.Frame(0.02);
  EXPECT_EQ(root->Child("Eye")->transform.position(), eye);
  ember.ColorIndices[0] = 1;
  EXPECT_TRUE(set(ember, SpriteOrientation::BACK));
  EXPECT_EQ(preview.monsterView(), first.Get());
  EXPECT_EQ(first->GetMonsterSkinData(), ember);
  client.world.Frame(0.02);
  EXPECT_TRUE(first->Sees(*first->object->Child("Emberkit_Back"))) << "it turns even if no other camera is on";
  first->object->transform.SetLocalPosition({});
  preview.FlipOrientation();
  client.world.Frame(0.02);
  EXPECT_EQ(root->Child("Eye")->transform.position(), eye) << "the picture is as large as the side that it shows";
  Task<bool> overtaken = preview.SetMonster(skinOf("Puddlepup"), SpriteOrientation::FRONT);
  EXPECT_TRUE(set(skinOf("Starlet"), SpriteOrientation::FRONT));
  EXPECT_TRUE(overtaken.Done() && !overtaken.Get());
  EXPECT_EQ(client.world.All<MonsterView>(true).size(), 1u);
  EXPECT_FALSE(first);
  EXPECT_TRUE(picture.expired()) << "what isn't shown takes no memory";
  preview.Hide();
  EXPECT_FALSE(preview.monsterView());
}
