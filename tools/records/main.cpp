// Shows what the game reads from its definition tables, and how a team is sent to a battle.
#include <fmt/core.h>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/base/Threads.h"
#include "engine/device/Files.h"
#include "game/records/battle/MonsterTeamInBattle.h"
#include "game/records/tables/DefinitionTables.h"
#include "game/records/tables/TableFiles.h"

namespace {
constexpr const char* usage =
    R"(records tables FOLDER|FILE [LEVEL]  checks and prints title data: table files in FOLDER/tables, or a
                                    JSON file of keys and values; parameters also at that attribute level
records pack FOLDER FILE            writes the table files as one such JSON file
records id NAME...                  the ids of buffs with these names
records team FOLDER|FILE FILE       writes a battle team of the first races as bytes
records show FILE                   reads such bytes
)";

TitleData ReadTitleData(const std::filesystem::path& path) {
  if (std::filesystem::is_directory(path)) return GetTitleDataDictionaryFromFiles(path, true);
  TitleData data;
  ReadJson(ReadFile(path), data).ThrowIfAny();
  return data;
}

std::shared_ptr<const DefinitionTables> ReadTables(const std::filesystem::path& path) {
  Findings report;
  auto tables = ReadDefinitionTables(ReadTitleData(path), report);
  for (const std::string& finding : report.List()) fmt::print("{}\n", finding);
  fmt::print("{} findings{}\n", report.Count(), tables ? "" : ": these tables can't be used");
  return tables;
}

void PrintParams(const IScaledDef& def, int level) {
  AttributeLevels levels;
  for (Attribute attribute : AttributesArray) levels.emplace(attribute, level);
  for (const JsonMember& param : def.custom.members()) {
    fmt::print("  {} {}", param.name, param.value.AsText());
    bool scaled = std::ranges::count(def.attributeScaledParams, param.name, &AttributeScaledParam::paramName);
    if (scaled && level > 0)
      fmt::print(" -> {} ({} as a whole number)", Shortest(def.GetScaledCustomDataFloat(param.name, levels)),
                 def.GetScaledCustomDataInt(param.name, levels));
  }
  fmt::print("\n");
}

int PrintTables(const std::filesystem::path& path, int level) {
  auto tables = ReadTables(path);
  if (!tables) return 1;
  for (const MonsterDef& race : tables->MonsterDefs)
    fmt::print("race {} {} {}\n", race.monsterRaceID, race.name, NameOf(Attribute(race.mainAttribute1)));
  for (const SkillDef& skill : tables->SkillDefs) {
    fmt::print("skill {} {} {}", skill.id, skill.name, NameOf(skill.attribute));
    PrintParams(skill, level);
  }
  for (const BuffDef& buff : tables->BuffDefs) {
    fmt::print("buff {} {}", buff.ID(), buff.name);
    PrintParams(buff, level);
  }
  return 0;
}

void PrintTeam(const MonsterTeamInBattle& team) {
  fmt::print("team \"{}\"\n", team.name.text());
  for (size_t slot = 0; slot < team.monsters.size(); slot++)
    if (auto& monster = team.monsters[slot]) fmt::print("slot {} {}\n", slot, WriteJson(*monster).Text());
}

int WriteTeam(const std::filesystem::path& path, const std::filesystem::path& out) {
  auto tables = ReadTables(path);
  if (!tables) return 1;
  MonsterTeamInBattle team;
  team.name = "Sample";
  for (int slot : {0, 1, 3}) {  // empty places must be kept, too
    if (slot >= tables->MonsterDefs.Count()) break;
    auto monster = std::make_shared<MonsterDataInBattle>(tables->MonsterDefs.AsList()[size_t(slot)]);
    monster->monsterUID = fmt::format("sample-{}", slot);
    monster->level = slot + 1;
    monster->curHP = monster->maxHP = 100 + slot;
    monster->attributeLevels.emplace(Attribute::Fire, slot);
    team.SetMonster(slot, monster);
  }
  ByteWriter writer;
  writer.Write(team);
  WriteFile(out, {reinterpret_cast<const char*>(writer.bytes().data()), writer.size()});
  PrintTeam(team);
  return 0;
}

int ShowTeam(const std::filesystem::path& path) {
  std::string bytes = ReadFile(path);
  ByteReader reader({reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()});
  auto team = reader.Read<MonsterTeamInBattle>();
  if (reader.left()) throw WireFailure(fmt::format("{} bytes too many", reader.left()));
  PrintTeam(team);
  return 0;
}

int Run(const std::vector<std::string>& args) {
  std::string command = args.empty() ? "" : args[0];
  if (command == "tables" && args.size() >= 2) return PrintTables(args[1], args.size() > 2 ? std::stoi(args[2]) : 0);
  if (command == "team" && args.size() == 3) return WriteTeam(args[1], args[2]);
  if (command == "show" && args.size() == 2) return ShowTeam(args[1]);
  if (command == "pack" && args.size() == 3) {
    WriteFile(args[2], WriteJson(ReadTitleData(args[1])).Text(2));
    return 0;
  }
  if (command == "id" && args.size() >= 2) {
    for (size_t i = 1; i < args.size(); i++) fmt::print("{} {}\n", args[i], NameHash(args[i]));
    return 0;
  }
  fmt::print("{}", usage);
  return 2;
}
}  // namespace

int main(int argc, char** argv) try {
  OnMainThread();
  LogToTerminal(false);  // the findings are printed here anyway
  return Run({argv + 1, argv + argc});
} catch (const std::exception& failure) {
  fmt::print(stderr, "{}\n", failure.what());
  return 1;
}
