#include "localworld/backend/LocalPlayers.h"

#include <algorithm>
#include <openssl/rand.h>
#include <unicode/uchar.h>

#include "engine/base/Codec.h"
#include "engine/base/Find.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/base/DataKeys.h"
#include "game/data/PlayerRecords.h"

namespace {
constexpr int presentSkillNumbers = 1;

/// A skill's present number. Dodge once had the number 61, and HardShell 48.
int PresentNumber(int skill) { return skill == 61 ? 69 : skill == 48 ? 61 : skill; }

void RenumberTeams(LocalPlayer& player) {
  auto stored = player.data.find(PlayfabKeys::TEAMS);
  if (stored == player.data.end()) return;
  std::vector<std::shared_ptr<MonsterTeamData>> teams = ReadStoredTeams(stored->second.Value);
  if (teams.empty()) return;  // there are none, or they can't be read
  for (auto& team : teams)
    for (MonsterTeamEntry& entry : team->monsterEntries)
      for (int* skill : {&entry.skillID1, &entry.skillID2, &entry.skillID3, &entry.skillID4}) *skill = PresentNumber(*skill);
  player.SetData(PlayfabKeys::TEAMS, WriteJson(teams, {.leaveNullsOut = true}).Text());
}
}  // namespace

void RenumberSkills(LocalPlayer& player) {
  if (std::exchange(player.skillNumbers, presentSkillNumbers) == presentSkillNumbers) return;
  RenumberTeams(player);
  for (ItemInstanceData& item : player.inventory) {
    auto learned = item.CustomData.find("LearnedSkills");
    std::vector<int> skills;
    if (learned == item.CustomData.end() || !ReadJson(learned->second, skills).Empty()) continue;
    std::ranges::transform(skills, skills.begin(), PresentNumber);
    learned->second = WriteJson(skills).Text();
  }
}

bool LocalPlayer::Charge(const std::string& currency, int price) {
  int& balance = currencies[currency];
  if (balance < price) return false;
  balance -= price;
  return true;
}

void LocalPlayer::SetData(const std::string& key, std::string value) {
  data[key] = {Clock().Now(), std::move(value)};
  dataVersion++;
}

void LocalPlayer::SetReadOnlyData(const std::string& key, std::string value) {
  readOnlyData[key] = {Clock().Now(), std::move(value)};
  readOnlyDataVersion++;
}

std::string LocalPlayer::ReadOnlyData(const std::string& key) const { return ValueOr(readOnlyData, key).Value; }

MonsterTeamData LocalPlayer::SelectedTeam() const {
  std::optional<UserDataRecords> stored = data;
  PlayerRecords records(stored);
  std::string teams;
  int selected = 0;
  records.ReadText(PlayfabKeys::TEAMS, teams);
  records.ReadNumber(PlayfabKeys::SELECTED_TEAM, selected);
  std::vector<std::shared_ptr<MonsterTeamData>> all = ReadStoredTeams(teams);
  return selected >= 0 && selected < int(all.size()) ? *all[size_t(selected)] : MonsterTeamData();
}

void LocalPlayer::Remember(std::string request, Json answer) {
  constexpr size_t most = 30;
  answers.push_back({std::move(request), std::move(answer)});
  if (answers.size() > most) answers.erase(answers.begin());
}

const Json* LocalPlayer::AnswerTo(const std::string& request) const {
  auto given = std::ranges::find(answers, request, &GivenAnswer::request);
  return given == answers.end() ? nullptr : &given->answer;
}

LocalPlayers::LocalPlayers(std::string folder) : m_folder(std::move(folder)) {
  for (const std::string& file : m_folder.List()) {
    try {
      if (file.ends_with(".json")) Load(file);
    } catch (const std::exception& failure) {
      LogError("The player in {} can't be read: {}", file, failure.what());
    }
  }
}

void LocalPlayers::Load(const std::string& file) {
  LocalPlayer player;
  ReadJson(m_folder.Read(file), player).ThrowIfAny();
  if (player.id + ".json" != file) throw std::runtime_error("it holds the player " + player.id);
  RenumberSkills(player);
  Add(std::move(player));
}

LocalPlayer& LocalPlayers::Create() {
  std::string id = RandomDigits(16);
  LocalPlayer& player = m_players[id];
  player.id = id;
  player.entityId = RandomDigits(16);
  player.created = Clock().Now();
  player.skillNumbers = presentSkillNumbers;
  return player;
}

void LocalPlayers::Save(const LocalPlayer& player) const { m_folder.Write(player.id + ".json", WriteJson(player).Text(1)); }

LocalPlayer* LocalPlayers::Find(const std::string& id) {
  for (auto* some : {&m_players, &m_bots})
    if (auto player = some->find(id); player != some->end()) return &player->second;
  return nullptr;
}

LocalPlayer* LocalPlayers::FindByName(const std::string& name) {
  for (auto* some : {&m_players, &m_bots})
    for (auto& [id, player] : *some)
      if (Iequals(player.displayName, name)) return &player;
  return nullptr;
}

bool LocalPlayers::MayBeCalled(const LocalPlayer& player, const std::string& name) {
  constexpr size_t shortest = 2, longest = 25;
  auto isSeen = [](char32_t letter) {
    return u_isgraph(UChar32(letter)) && !u_hasBinaryProperty(UChar32(letter), UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
  };
  std::u32string letters = ToUtf32(name);
  size_t seen = size_t(std::ranges::count_if(letters, isSeen)), blank = size_t(std::ranges::count(letters, U' '));
  LocalPlayer* namesake = FindByName(name);
  return seen >= shortest && seen + blank == letters.size() && Utf16Length(name) <= longest && (!namesake || namesake == &player);
}

std::string RandomDigits(size_t count) {
  std::string bytes(count / 2, '\0');
  if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), int(bytes.size())) != 1)
    throw std::runtime_error("this machine gives no random numbers");
  return ToHex(bytes);
}

std::string HashOf(const std::string& secret) { return ToHex(Sha256(secret)); }
