#pragma once
#include <map>

#include "engine/device/Files.h"
#include "game/contracts/OnlineData.h"
#include "game/records/monsters/MonsterTeamData.h"
#include "game/records/social/Friend.h"

/// Another player on a player's list of friends, or one who has asked or been asked.
struct LocalFriend {
  std::string id;
  Friend::ConfirmationStatus status = Friend::ConfirmationStatus::Confirmed;
  DESCRIBE(LocalFriend, Nothing, FIELDS(id, status))
};

/// A function's answer to a request that is carried out only once.
struct GivenAnswer {
  std::string request;
  Json answer;
  DESCRIBE(GivenAnswer, Nothing, FIELDS(request, answer))
};

/// What the local backend stores of a player. Each player has a file.
struct LocalPlayer {
  std::string id;        // 16 hexadecimal digits
  std::string entityId;  // the id under which functions with types know the player
  std::string displayName;
  std::string avatarUrl;
  std::string language;
  bool isBot = false;  // see LocalBots.h
  DateTime created;
  DateTime lastLogin;

  std::vector<std::string> devices;  // hashes of the ids of devices that log in without a password
  std::string username;
  std::string email;
  std::string password;               // a salted hash
  std::vector<std::string> receipts;  // hashes of the receipts that have been used

  std::map<std::string, int> currencies;  // by their codes
  std::map<std::string, int> statistics;
  std::vector<ItemInstanceData> inventory;
  std::vector<std::string> bought;   // goods of the mall that are sold only once
  std::vector<std::string> offers;   // offers of the mall that the player has already seen
  std::vector<LocalFriend> friends;  // the social server changes these
  UserDataRecords data;              // the client writes them
  UserDataRecords readOnlyData;      // only functions write them
  uint32_t dataVersion = 0;
  uint32_t readOnlyDataVersion = 0;
  std::vector<GivenAnswer> answers;  // the latest ones: if an answer was lost, the client asks again
  int skillNumbers = 0;              // says which numbers its monsters' skills have, see RenumberSkills()

  /// Takes a price. False if there isn't enough: then nothing is taken.
  bool Charge(const std::string& currency, int price);
  void SetData(const std::string& key, std::string value);
  void SetReadOnlyData(const std::string& key, std::string value);
  std::string ReadOnlyData(const std::string& key) const;
  /// Empty if the player has stored no team.
  MonsterTeamData SelectedTeam() const;
  void Remember(std::string request, Json answer);
  /// Null if this request is new.
  const Json* AnswerTo(const std::string& request) const;
  DESCRIBE(LocalPlayer, Nothing,
           FIELDS(id, entityId, displayName, avatarUrl, language, isBot, created, lastLogin, devices, username, email, password,
                  receipts, currencies, statistics, inventory, bought, offers, friends, data, readOnlyData, dataVersion,
                  readOnlyDataVersion, answers, skillNumbers))
};

/// Some skills have got other numbers. This changes them in the monsters of players who were stored before.
void RenumberSkills(LocalPlayer& player);

/// All players, in memory and in a folder.
class LocalPlayers {
 public:
  /// Reads all players. If a file can't be read, this is logged, and the file stays as it is.
  explicit LocalPlayers(std::string folder);

  LocalPlayer& Create();
  void Add(LocalPlayer player) { (player.isBot ? m_bots : m_players)[player.id] = std::move(player); }
  void Save(const LocalPlayer& player) const;
  /// Finds a player or a bot.
  LocalPlayer* Find(const std::string& id);
  /// Finds a player by the name that others see, in any case.
  LocalPlayer* FindByName(const std::string& name);
  /// Whether the name is long enough and visible, and nobody else has it.
  bool MayBeCalled(const LocalPlayer& player, const std::string& name);
  template <class F> LocalPlayer* FindIf(F&& fits) {
    for (auto& [id, player] : m_players)
      if (fits(player)) return &player;
    return nullptr;
  }
  /// All players without the bots.
  const std::map<std::string, LocalPlayer>& All() const { return m_players; }
  const std::map<std::string, LocalPlayer>& Bots() const { return m_bots; }

 private:
  void Load(const std::string& file);
  Folder m_folder;
  std::map<std::string, LocalPlayer> m_players, m_bots;
};

/// So many random hexadecimal digits, for ids and for tickets that nobody can guess.
std::string RandomDigits(size_t count);
std::string HashOf(const std::string& secret);
