#include "game/records/trainer/TrainerLook.h"

#include "engine/testing/Testing.h"
#include "game/base/DataUtils.h"
#include "game/records/player/Serializers.h"
#include "game/records/trainer/Items.h"
#include "game/records/trainer/LookHash.h"

TEST(TrainerLook, OutfitsStayInTheirSlots) {
  OutfitConfig config;
  config.SetSelectedOutfitIndex(4);
  for (auto [index, message] : {std::pair{5, "The selected outfit index (5) must be less than the maximum (5)"},
                                {-1, "The selected outfit index (-1) must be greater than 0"}})
    try {
      config.SetSelectedOutfitIndex(index);
      ADD_FAILURE() << index;
    } catch (const InvalidOutfitIndexException& failure) {
      EXPECT_STREQ(failure.what(), message);
    }
  EXPECT_EQ(config.SelectedOutfitIndex(), 4);

  OutfitConfig copy(config), shared;
  shared.CopyFrom(config);
  EXPECT_EQ(copy, config);
  config.Outfits()[0]->equippedClothes.push_back("hat");
  EXPECT_EQ(shared, config);
  EXPECT_FALSE(copy == config);
}

TEST(TrainerLook, TheGenderChoosesTheOutfit) {
  CharacterConfig character;
  character.MaleOutfitConfig.GetCurrentOutfit()->equippedClothes = {"cap"};
  EXPECT_FALSE(character.GetCurrentOutfit()->NotEmpty());
  character.Skin.gender = Gender::MALE;
  EXPECT_TRUE(character.GetCurrentOutfit()->NotEmpty());
  character.Skin.gender = Gender(7);
  EXPECT_EQ(character.GetCurrentOutfit(), nullptr);

  Skin& skin = character.Skin;
  skin.eyesId = skin.eyebrowsId = skin.mouthId = "x";
  skin.hairId = "";
  EXPECT_FALSE(skin.NotEmpty());
}

TEST(TrainerLook, AbsentTextsStayAbsentOnTheWire) {
  Skin skin;
  skin.skinColorIndex = -1;
  skin.mouthId = "";
  ByteWriter writer;
  writer.Write(skin);
  EXPECT_EQ(writer.bytes(), (Bytes{1, 0, 0, 0, 255, 255, 255, 255, 0, 0, 0, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0x80, 0x3F}));
  EXPECT_EQ(ByteReader(writer.bytes()).Read<Skin>(), skin);
}

TEST(TrainerLook, StoredTexts) {
  Skin skin;
  skin.eyesId = "eyes";
  EXPECT_EQ(SkinJSONSerializer::Serialize(skin),
            R"({"gender":1,"skinColorIndex":0,"eyesId":"eyes","eyesColorIndex":0,"kidAdultBlendFactor":1.0})");
  EXPECT_EQ(SkinJSONSerializer::Deserialize(SkinJSONSerializer::Serialize(skin)), skin);
  EXPECT_EQ(SkinJSONSerializer::Deserialize(R"({"eyesId":"x","gender":{}})"), Skin());

  std::vector<Outfit> outfits{{{"a", "b"}}, {}};
  std::string plain = R"([{"$type":"Evil","equippedClothes":["a","b"]},{"equippedClothes":[]}])";
  EXPECT_EQ(OutfitJSONSerializer::Deserialize(plain), outfits);
  EXPECT_EQ(OutfitJSONSerializer::Deserialize(OutfitJSONSerializer::Serialize(outfits)), outfits);
  for (const char* text : {"", "null", "nonsense", "H4sInonsense", "[1]"})
    EXPECT_TRUE(OutfitJSONSerializer::Deserialize(text).empty()) << text;
}

TEST(TrainerLook, HashesNameALook) {
  Skin skin;
  skin.eyebrowsId = "b";
  skin.eyesId = "e";
  skin.mouthId = "m";
  skin.hairId = "h";
  EXPECT_EQ(SkinHashCalculator::CalculateHash(skin), CalculateMD5Hash("b0eFEMALE1m0h"));
  EXPECT_EQ(OutfitHashCalculator::CalculateHash({{"ab", "c"}}), OutfitHashCalculator::CalculateHash({{"a", "bc"}}));
}

TEST(TrainerLook, TheCatalogSortsItsItems) {
  Catalog catalog;
  catalog.Items = {std::make_shared<HairDef>("curls", Gender::MALE), std::make_shared<GarmentDef>("hat", Gender::FEMALE, "rare"),
                   std::make_shared<HairDef>("bob", Gender::FEMALE)};
  EXPECT_EQ(catalog.Hairs().size(), 2u);
  ASSERT_EQ(catalog.Clothes().size(), 1u);
  EXPECT_EQ(catalog.Clothes()[0]->DropGroup, "rare");
  EXPECT_FALSE(catalog.Items[1]->IsCompatibleWithGender(Gender::MALE));
}

TEST(AdChestQueue, OnlyKnownTypesAreRead) {
  AdChestPeriodicQueueData queue{{{100}, {250}}, *DateTime::Of({2024, 5, 17, 9})};
  std::string text = AdChestPeriodicQueueDataJSONSerializer::Serialize(queue);
  EXPECT_EQ(text, R"({"Entries":[{"Fame":100},{"Fame":250}],"LastEnqueueTimestamp":"2024-05-17T09:00:00.0000000Z"})");
  EXPECT_EQ(AdChestPeriodicQueueDataJSONSerializer::Deserialize(text), queue);
  EXPECT_EQ(AdChestPeriodicQueueDataJSONSerializer::Deserialize(R"({"Entries":[{"$type":"AdChestEntryData","Fame":1}]})")
                .Entries.size(),
            1u);
  for (const char* bad : {"", "null", R"({"Entries":[{"$type":"Process","Fame":1}]})", R"({"LastEnqueueTimestamp":"soon"})"})
    EXPECT_THROW(AdChestPeriodicQueueDataJSONSerializer::Deserialize(bad), std::runtime_error) << bad;

  auto configuration = AdChestPeriodicQueueConfigurationJSONSerializer::Deserialize(
      R"({"$type":"AdChestPeriodicQueueConfiguration","MaxSize":3,"Period":"1.02:03:04","InitialAdChestsQueued":2})");
  ASSERT_TRUE(configuration);
  EXPECT_EQ(configuration->Period, TimeSpan::Seconds(86400 + 2 * 3600 + 3 * 60 + 4));
  EXPECT_FALSE(AdChestPeriodicQueueConfigurationJSONSerializer::Deserialize(R"({"MaxSize":-1})"));
}
