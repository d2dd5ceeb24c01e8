#include "game/figures/trainer/Character.h"

#include <fstream>

#include "engine/animation/Animation.h"
#include "engine/objects/World.h"
#include "engine/testing/Await.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "game/data/BotVisualsGenerator.h"
#include "game/data/TestGameData.h"
#include "game/figures/classes.h"
#include "game/figures/trainer/JoinedFigure.h"

namespace {
struct CharacterTest : testing::Test {
  TestGameData content;
  Client client;
  World& world = client.world;
  Ref<Character> trainer;
  const Defaults& defaults = *GameDataManager::Instance().Defaults;

  CharacterTest() {
    [[maybe_unused]] static const bool known = (RegisterAnimation(), RegisterFigureClasses(), true);
    trainer = world.Instantiate(Assets().Now<TemplateData>("TrainerCharacter"))->Get<Character>();
  }
  std::vector<std::string> Clothes() const { return trainer->Outfit().equippedClothes; }
  /// Everything that is worn must exist once, and be visible.
  void ExpectWhole() const {
    std::set<std::string> places;
    for (const VisualDef& def : trainer->EquippedVisuals()) {
      Visual* visual = trainer->VisualOf(def);
      ASSERT_TRUE(visual) << def->Id;
      EXPECT_TRUE(visual->object->IsActive()) << def->Id;
      EXPECT_TRUE(places.insert(def->categoryTag).second) << "two of " << def->categoryTag;
    }
    EXPECT_EQ(trainer->object->AllBelow<Visual>(true).size(), places.size());
    for (const char* part : {"BODY", "EYES", "MOUTHS", "HAIRS", "SHIRTS", "TROUSERS"}) EXPECT_TRUE(places.contains(part)) << part;
  }
};
using Ids = std::vector<std::string>;
}  // namespace

TEST_F(CharacterTest, WhatDoesNotFitIsReplaced) {
  Skin skin = defaults.Skin_Male;
  skin.hairId = "f_hair_tail";
  skin.skinColorIndex = 99;
  Await(trainer->Initialize(skin, {{"m_cap_red", "f_shoes_sky"}}));
  EXPECT_EQ(trainer->Skin().hairId, defaults.Skin_Male.hairId);
  EXPECT_EQ(Clothes(), defaults.DefaultOutfit_Male.equippedClothes) << "an outfit counts as a whole";
  ExpectWhole();
}

TEST_F(CharacterTest, InAHurryTheLastLookWins) {
  Await(trainer->Initialize(defaults.Skin_Female, {}));
  trainer->Initialize(defaults.Skin_Male, {{"m_shirt_sun", "m_trousers_jeans", "m_jacket_hoodie"}}).Forget();
  trainer->Initialize(defaults.Skin_Female, {{"f_shirt_sea", "f_trousers_jeans"}}).Forget();
  Await(trainer->Initialize(defaults.Skin_Zazeda, {{"f_shirt_grape", "f_trousers_skirt", "f_jacket_hoodie"}}));
  EXPECT_EQ(trainer->Skin().hairId, "f_hair_zazeda");
  EXPECT_EQ(Clothes(), (Ids{"f_shirt_grape", "f_trousers_skirt", "f_jacket_hoodie"}));
  ExpectWhole();
}

TEST_F(CharacterTest, HasItsColoursAlsoWhenDressedUnseen) {
  Await(trainer->Initialize(defaults.Skin_Female, {}));
  trainer->object->SetActive(false);
  Skin skin = defaults.Skin_Male;
  skin.skinColorIndex = 3;
  skin.eyesColorIndex = 2;
  Await(trainer->Initialize(skin, {}));
  trainer->object->SetActive(true);
  world.Frame(0.1);
  auto expectColour = [&](const char* category, const char* property, Colour colour) {
    Object& piece = *trainer->VisualOf(trainer->GetFirstVisualEquippedOfCategory(category))->object;
    EXPECT_TRUE(std::ranges::any_of(piece.AllBelow<Renderer>(true), [&](Renderer* each) {
      const PropertyValue* value = each->values.Find(PropertyIdOf(property));
      return value && value->number == Vec4(colour.r, colour.g, colour.b, colour.a);
    })) << category;
  };
  expectColour("BODY", "_Color", trainer->GetSkinColor());
  expectColour("EYES", "_color1", trainer->GetEyesColor());
}

TEST_F(CharacterTest, NobodyStandsNakedOrInTwoJackets) {
  ExpectLog("covering the slot TROUSERS with f_trousers_plain");
  ExpectLog("Discarded f_jacket_vest because it has slots in common with f_jacket_hoodie");
  Await(trainer->Initialize(defaults.Skin_Female, {{"f_shirt_sun", "f_jacket_hoodie", "f_jacket_vest"}}));
  EXPECT_EQ(Clothes(), (Ids{"f_shirt_sun", "f_jacket_hoodie", "f_trousers_plain"}));
  ExpectWhole();
}

TEST_F(CharacterTest, ForABrokenPieceAPlainOneIsWorn) {
  std::filesystem::path file = Files().cache.Path("broken.json");
  std::ofstream(file) << R"({"CharacterVisualDefs": [{"Id": "f_broken", "gender": "FEMALE", "layer": 2, "prefab": "nowhere",
      "categoryTag": "TROUSERS", "occupiedSlots": [{"layer": 2, "visualSlots": "TROUSERS"}]}]})";
  Assets().catalogue.Add({"broken", "json", file, "", {"TrainerVisualDefinitions"}});
  ExpectLog("Failed to load prefab for visualDef f_broken");
  ExpectLog("covering the slot TROUSERS with f_trousers_plain");
  Await(trainer->Initialize(defaults.Skin_Female, {{"f_broken", "f_shirt_sun"}}));
  EXPECT_EQ(Clothes(), (Ids{"f_shirt_sun", "f_trousers_plain"}));
  ExpectWhole();
}

TEST_F(CharacterTest, WearsAReadyOutfit) {
  std::filesystem::path file = Files().cache.Path("ready.json");
  std::ofstream(file) << R"({"Outfit_Male": {"equippedClothes": ["m_shirt_sun", "m_trousers_jeans"]}})";
  Assets().catalogue.Add({"ready", "json", file, "", {}});
  Await(trainer->Initialize(defaults.Skin_Male, Assets().Now<ConfigurableOutfit>("ready")->Outfit_Male));
  EXPECT_EQ(Clothes(), (Ids{"m_shirt_sun", "m_trousers_jeans"}));
}

TEST_F(CharacterTest, BlinksInItsOwnTime) {
  Ref<Character> other = world.Instantiate(Assets().Now<TemplateData>("TrainerCharacter"))->Get<Character>();
  for (const Ref<Character>& one : {trainer, other}) Await(one->Initialize(defaults.Skin_Female, {}));
  for (int i = 0; i < 40; i++) world.Frame(0.1);  // long enough for the body's animation to begin again
  auto blinked = [](const Ref<Character>& one) { return one->FaceTransform()->Get<Animator>()->State().share; };
  EXPECT_GT(blinked(trainer), 1);
  EXPECT_NE(blinked(trainer), blinked(other));
}

TEST_F(CharacterTest, WhatIsWornAboveHidesWhatLiesBelow) {
  Await(trainer->Initialize(defaults.Skin_Female, {{"f_shirt_sun", "f_trousers_jeans"}}));
  auto hidden = [&](const char* category) {
    return trainer->VisualOf(trainer->GetFirstVisualEquippedOfCategory(category))->HiddenDivisions();
  };
  EXPECT_FALSE(hidden("BODY").HasAny(BodyDivisions::LEFT_LOWER_ARM));
  Await(trainer->Initialize(defaults.Skin_Female, {{"f_shirt_sun", "f_trousers_jeans", "f_jacket_bomber"}}));
  EXPECT_TRUE(hidden("BODY").HasAny(BodyDivisions::LEFT_LOWER_ARM));
  EXPECT_TRUE(hidden("SHIRTS").HasAny(BodyDivisions::LEFT_SHOULDER));
  EXPECT_FALSE(hidden("JACKETS").bits);
  Await(trainer->Initialize(defaults.Skin_Female, {{"f_shirt_sun", "f_trousers_jeans"}}));
  EXPECT_FALSE(hidden("SHIRTS").bits);
}

TEST_F(CharacterTest, GrowsWithItsAge) {
  Await(trainer->Initialize(defaults.Skin_Female, {}));
  auto height = [&] { return trainer->GetHeadBone()->transform.position().y; };
  trainer->SetAge(1);
  float adult = height();
  trainer->SetAge(-3);
  float kid = height();
  trainer->SetAge(0.5f);
  EXPECT_NEAR(adult, 1.213f, 0.01f);
  EXPECT_LT(kid, 0.8f * adult);
  EXPECT_NEAR(height(), (kid + adult) / 2, 0.01f);
}

TEST_F(CharacterTest, BotsAlwaysLookAlike) {
  GameDataManager& data = GameDataManager::Instance();
  auto look = [&](const char* name, int fame) {
    return BotVisualsGenerator::GenerateVisuals(name, fame, data.TrainerVisualDefs, *data.TrainerColorOptions,
                                                data.TrainerCategoryDefs->Categories);
  };
  // every client must get the same result
  Skin mira = look("Mira", 500).Skin;
  EXPECT_EQ((Ids{mira.eyesId.text(), mira.eyebrowsId.text(), mira.mouthId.text(), mira.hairId.text()}),
            (Ids{"m_eyes_button", "m_eyebrows_flat", "m_mouth_fang", "m_hair_tied_brown"}));
  EXPECT_EQ(look("Mira", 500).Outfit.equippedClothes,
            (Ids{"m_crown_ice", "m_glasses_gold", "m_shirt_plain", "m_trousers_shadow", "m_shoes_hightops"}));
  for (const char* name : {"Mira", "Kenji", "Aurora", "Tomasz", "Robin", "Lena", "Otis", "Finn"})
    for (int fame : {50, 101}) {
      auto [skin, outfit] = look(name, fame);
      int academy = 0;
      for (const std::string& id : outfit.equippedClothes) academy += id.find("_academy") != id.npos;
      EXPECT_TRUE(academy == 0 || (fame <= 100 && academy == int(outfit.equippedClothes.size()))) << name;
      Await(trainer->Initialize(skin, outfit));
      world.Frame(0.1);
      EXPECT_LE(trainer->object->Get<JoinedFigure>()->TriangleCount(), 20000) << name;
    }
}

/// Puts on the piece of each kind that adds the most triangles.
TEST_F(CharacterTest, TheHeaviestLookIsLightEnough) {
  ExpectLog("has slots in common");
  for (const Skin& skin : {defaults.Skin_Female, defaults.Skin_Male}) {
    Await(trainer->Initialize(skin, {}));
    auto triangles = [&] { return world.Frame(0.02), trainer->object->Get<JoinedFigure>()->TriangleCount(); };
    int most = triangles();
    for (const VisualDef& def : GameDataManager::Instance().TrainerVisualDefs) {
      if (def->gender != skin.gender || !(def->IsClothing() || def->categoryTag == "HAIRS")) continue;
      Skin before = trainer->Skin(), changed = before;
      Outfit worn = trainer->Outfit(), other = worn;
      if (def->IsClothing())
        other.equippedClothes.insert(other.equippedClothes.begin(), def->Id);
      else
        changed.hairId = def->Id;
      Await(trainer->Initialize(changed, other));
      if (int now = triangles(); now > most)
        most = now;
      else
        Await(trainer->Initialize(before, worn));
    }
    EXPECT_LE(most, 20000) << WriteJson(trainer->Outfit()).Text();
  }
}
