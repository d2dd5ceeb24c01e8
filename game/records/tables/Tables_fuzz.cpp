// Reads a made-up text as each of the definition tables. If it can be read, everything that battles ask of a definition must
// work.
#include "game/base/DataKeys.h"
#include "game/records/tables/DefinitionTables.h"

namespace {
template <class T> void Ask(const T& def) {
  AttributeLevels levels{{def.attribute, ModifiableIntStat(7)}};
  for (const JsonMember& param : def.custom.members()) def.GetScaledCustomDataInt(param.name, levels);
  WriteJson(def).Text();
}
}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  TitleData tables;
  std::string text(reinterpret_cast<const char*>(data), size);
  for (const char* key : {MONSTER_DEFS_TABLE, MONSTER_EVOLUTIONS_TABLE, CHEST_DEFS_TABLE, GROWTH_CURVES_TABLE,
                          SKILL_REQUIREMENTS_TABLE, SKILL_DEFS_TABLE, BUFFS_TABLE})
    tables[key] = text;
  Findings report;
  ReadDefinitionTables(tables, report);
  std::vector<SkillDef> skills;
  if (DeserializeFromTitleDataJSON(SKILL_DEFS_TABLE, tables, skills, report)) std::ranges::for_each(skills, Ask<SkillDef>);
  std::vector<BuffDef> buffs;
  if (DeserializeFromTitleDataJSON(BUFFS_TABLE, tables, buffs, report)) std::ranges::for_each(buffs, Ask<BuffDef>);
  return 0;
}
