#include "engine/testing/Testing.h"
#include "game/battle/ai/AIConditionFactory.h"
#include "game/battle/buffs/BuffDebuffFactory.h"
#include "game/battle/skills/SkillFactory.h"
#include "game/records/tables/ControllerClasses.h"

TEST(Controllers, AreMadeForEveryNameThatTablesMayUse) {
  for (const ControllerClass& skill : SkillControllerClasses()) EXPECT_TRUE(CreateSkillController(skill.name)) << skill.name;
  for (const ControllerClass& buff : BuffControllerClasses()) EXPECT_TRUE(CreateBuffController(buff.name)) << buff.name;
  for (const ControllerClass& condition : AIConditionClasses()) EXPECT_TRUE(CreateAICondition(condition.name)) << condition.name;
  ExpectLog("Unsupported skill controllerScript: criticalarrow");
  EXPECT_FALSE(CreateSkillController("criticalarrow"));
  ExpectLog("Error instantiating buff: Unsupported className: BuffControllerBase");
  EXPECT_FALSE(CreateBuffController("BuffControllerBase"));
}
