#include "game/records/trainer/VisualDef.h"

#include "engine/testing/Testing.h"

namespace {
CharacterVisualDef Visual(std::string_view slots) {
  CharacterVisualDef def;
  ReadJson(slots, def.occupiedSlots).ThrowIfAny();
  return def;
}
}  // namespace

TEST(CharacterVisualDef, SlotsOfOneLayerGetInTheWay) {
  auto cap = Visual(R"([{"layer":1,"visualSlots":"HAT HAIR"}])"), highHat = Visual(R"([{"layer":2,"visualSlots":"HAT"}])");
  auto curls = Visual(R"([{"layer":1,"visualSlots":"HAIR"}])"), eyes = Visual(R"([{"layer":1,"visualSlots":"EYES"}])");
  EXPECT_FALSE(cap.HasSlotsInCommonWith(highHat));
  EXPECT_TRUE(cap.HasSlotsInCommonWith(curls));
  EXPECT_TRUE(eyes.OccupiesSlot(VisualSlots::EYES));
  EXPECT_FALSE(eyes.OccupiesSlot(VisualSlots::EYES, 0));
  EXPECT_TRUE(eyes.IsFacial());
  EXPECT_FALSE(eyes.IsClothing() || curls.IsClothing());
  EXPECT_TRUE(highHat.IsClothing() && Visual("[]").IsClothing());
}

TEST(CharacterVisualDef, ContentIsWrittenLikeTemplates) {
  CharacterVisualDef def;
  EXPECT_TRUE(ReadJson(R"({"gender":"FEMALE","prefab":"trainer/Hat","occludedDivisions":"HEAD HAIR"})", def).Empty());
  EXPECT_EQ(def.prefab.address, "trainer/Hat");
  EXPECT_EQ(def.occludedDivisions.bits, 1048578u);
  EXPECT_NE(ReadJson(R"({"occludedDivisions":"TAIL"})", def).Text().find("occludedDivisions: expected one of HEAD"),
            std::string::npos);
  BoneScaleSet kid;
  EXPECT_TRUE(
      ReadJson(R"({"boneScales":[{"boneName":"Head","boneScale":1.2}],"eyesPosition":"0,1.5,0.1","eyesRotation":"0,90,0"})", kid)
          .Empty());
  EXPECT_EQ(kid.eyesPosition.y, 1.5f);
}
