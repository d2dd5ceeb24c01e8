#pragma once
#include <map>

#include "engine/device/Files.h"
#include "game/contracts/OnlineData.h"
#include "game/records/monsters/MonsterTeamData.h"
#include "game/records/social/Friend.h"

/// Somebody on a player's list of friends, or on the way there.
struct LocalFriend {
  std::string id;
  Friend::ConfirmationStatus status = Friend::ConfirmationStatus::Confirmed;
  DESCRIBE(LocalFriend, Nothing, FIELDS(id, status))
};

/// What a function has answered to a request that counts once.
struct GivenAnswer {
  std::string request;
  Json answer;
  DESCRIBE(GivenAnswer, Nothing, FIELDS(request, answer))
};

/// What the local backend keeps of a player: one file each.
struct LocalPlayer {
  std::string id;        // 16 hexadecimal digits
  std::string entityId;  // the same person, as typed functions know it
  std::string displayName;
  std::string avatarUrl;
  std::string language;
  bool isBot = false;  // see LocalBots.h
  DateTime created;
  DateTime lastLogin;

  std::vector<std::string> devices;  // hashes: a device's id logs in without a password
  std::string username;
  std::string email;
  std::string password;               // salted hash
  std::vector<std::string> receipts;  // hashes of those that are used up

  std::map<std::string, int> currencies;  // by code
  std::map<std::string, int> statistics;
  std::vector<ItemInstanceData> inventory;
  std::vector<std::string> bought;   // of the mall's goods that are sold once
  std::vector<std::string> offers;   // of the mall, that the player has been told of
  std::vector<LocalFriend> friends;  // kept by the social server
  UserDataRecords data;              // the client writes these
  UserDataRecords readOnlyData;      // only functions write these
  uint32_t dataVersion = 0;
  uint32_t readOnlyDataVersion = 0;
  std::vector<GivenAnswer> answers;  // the last ones, for whoever asks again because an answer was lost
  int skillNumbers = 0;              // after which table its monsters' skills are numbered, see RenumberSkills()

  void SetData(const std::string& key, std::string value);
  void SetReadOnlyData(const std::string& key, std::string value);
  std::string ReadOnlyData(const std::string& key) const;
  /// As the player has stored it; empty when there is none.
  MonsterTeamData SelectedTeam() const;
  void Remember(std::string request, Json answer);
  /// None for a request that is new.
  const Json* AnswerTo(const std::string& request) const;
  DESCRIBE(LocalPlayer, Nothing,
           FIELDS(id, entityId, displayName, avatarUrl, language, isBot, created, lastLogin, devices, username, email, password,
                  receipts, currencies, statistics, inventory, bought, offers, friends, data, readOnlyData, dataVersion,
                  readOnlyDataVersion, answers, skillNumbers))
};

/// For a player who was stored before skills got other numbers: their monsters keep what they wear and know.
void RenumberSkills(LocalPlayer& player);

/// All players, in memory and in a folder.
class LocalPlayers {
 public:
  /// A file that can't be read is reported and left alone.
  explicit LocalPlayers(std::string folder);

  LocalPlayer& Create();
  void Add(LocalPlayer player) { (player.isBot ? m_bots : m_players)[player.id] = std::move(player); }
  void Save(const LocalPlayer& player) const;
  /// A person, or one of the game's own players.
  LocalPlayer* Find(const std::string& id);
  /// By the name that others see, ignoring case.
  LocalPlayer* FindByName(const std::string& name);
  /// Long enough, to be seen, and nobody else's.
  bool MayBeCalled(const LocalPlayer& player, const std::string& name);
  template <class F> LocalPlayer* FindIf(F&& fits) {
    for (auto& [id, player] : m_players)
      if (fits(player)) return &player;
    return nullptr;
  }
  /// All people.
  const std::map<std::string, LocalPlayer>& All() const { return m_players; }
  const std::map<std::string, LocalPlayer>& Bots() const { return m_bots; }

 private:
  void Load(const std::string& file);
  Folder m_folder;
  std::map<std::string, LocalPlayer> m_players, m_bots;
};

/// So many random hexadecimal digits: ids, and credentials that nobody can guess.
std::string RandomDigits(size_t count);
std::string HashOf(const std::string& secret);
