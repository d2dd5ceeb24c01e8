#pragma once
#include <algorithm>

#include "game/data/UserData.h"

/// Writes everything that a player owns into one text. Tests compare the client's data with the backend's by this.
inline std::string Belongings(const UserData& of) {
  std::vector<std::string> lines;
  for (auto& chest : of.Chests) lines.push_back("chest " + chest->ItemInstanceId + " " + chest->StartUnlockingTimestamp.Text());
  for (auto& egg : of.Eggs) lines.push_back("egg " + egg->ItemInstanceId + " " + egg->StartUnlockingTimestamp.Text());
  for (auto& monster : of.MonsterPool) lines.push_back(fmt::format("monster {} {}", monster->monsterUID, monster->totalCandy));
  for (auto& item : of.Inventory) lines.push_back("item " + item->UID);
  for (const MonsterSkinItemData& skin : of.MonsterSkins) lines.push_back("skin " + skin.Id);
  for (const ItemInstanceData& ticket : of.Tickets) lines.push_back("ticket " + ticket.ItemId);
  std::ranges::sort(lines);
  std::string text = fmt::format("{} gold, {} gems, {} stones", of.Gold(), of.Gems(), of.RainbowStones());
  for (const std::string& line : lines) text += "\n" + line;
  return text;
}
