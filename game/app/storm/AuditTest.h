#pragma once
#include "engine/testing/Testing.h"
#include "localworld/backend/LocalPlayers.h"

/// Checks what a single call to a server changes. It may only change the account of the present player. It must not take money
/// without giving something, or sell a unique thing twice.
class Audit {
 public:
  Audit(const LocalPlayers& players, std::string played)
      : m_players(players), m_played(std::move(played)), m_before(players.All()) {}

  /// Call this after the call to the server.
  void Close(const std::string& call) const {
    for (auto& [id, player] : m_players.All()) {
      auto known = m_before.find(id);
      if (known == m_before.end()) continue;
      const LocalPlayer& before = known->second;
      bool isSame = Possessions(player) == Possessions(before);
      if (id != m_played && !(isSame && Texts(player.data) == Texts(before.data)))
        ADD_FAILURE() << "played is " << m_played << ", but " << id << " is changed: " << call;
      if (isSame) continue;
      if (Pays(before, player) && Things(before) == Things(player)) ADD_FAILURE() << "takes money for nothing: " << call;
      for (const ItemInstanceData& item : player.inventory) {
        auto isAmongThoseBefore = [&](std::string ItemInstanceData::*id) {
          return std::ranges::find(before.inventory, item.*id, id) != before.inventory.end();
        };
        bool isUnique = item.ItemClass == "Garment" || item.ItemClass == "MonsterSkin";
        if (isUnique && !isAmongThoseBefore(&ItemInstanceData::ItemInstanceId) && isAmongThoseBefore(&ItemInstanceData::ItemId))
          ADD_FAILURE() << item.ItemId << " comes twice: " << call;
      }
    }
  }
  bool TakesMoney() const {
    return std::ranges::any_of(m_before, [&](auto& entry) {
      auto now = m_players.All().find(entry.first);
      return now != m_players.All().end() && Pays(entry.second, now->second);
    });
  }
  /// Whether the call has changed what any player owns.
  bool HasEffect() const {
    return std::ranges::any_of(m_players.All(), [&](auto& entry) {
      auto known = m_before.find(entry.first);
      return known == m_before.end() || Possessions(entry.second) != Possessions(known->second);
    });
  }

 private:
  static std::string Texts(const auto& records) {
    std::string all;
    for (auto& [key, record] : records) all += key + record.Value;
    return all;
  }
  static std::string Things(const LocalPlayer& player) { return WriteJson(player.inventory).Text() + Texts(player.readOnlyData); }
  static std::string Possessions(const LocalPlayer& player) { return WriteJson(player.currencies).Text() + Things(player); }
  static bool Pays(const LocalPlayer& before, const LocalPlayer& now) {
    return std::ranges::any_of(before.currencies, [&](auto& each) { return now.currencies.at(each.first) < each.second; });
  }

  const LocalPlayers& m_players;
  std::string m_played;
  std::map<std::string, LocalPlayer> m_before;
};
