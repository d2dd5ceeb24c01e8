#include "game/data/UnseenBattle.h"

#include "engine/device/Prefs.h"

namespace {
constexpr const char* key = "UnseenBattle";
}

void UnseenBattle::Begin(const UserData& player) {
  Prefs().Set(key, WriteJson(UnseenBattle{player.PlayerId, player.Wins, player.Loses}).Text());
  Prefs().Save();
}

void UnseenBattle::Forget() { Prefs().Set(key, ""); }

std::optional<bool> UnseenBattle::TakeResult(const UserData& player) {
  UnseenBattle battle;
  std::string stored = Prefs().GetText(key);
  if (stored.empty() || !ReadJson(stored, battle).Empty() || battle.playerId != player.PlayerId) return {};
  int won = player.Wins - battle.wins, lost = player.Loses - battle.loses;
  if (won == 0 && lost == 0) return {};
  Forget();
  if (won + lost != 1) return {};  // there were also other battles, so the result isn't known
  return won == 1;
}
