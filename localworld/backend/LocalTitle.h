#pragma once
#include "engine/device/Files.h"
#include "game/contracts/OnlineData.h"
#include "game/records/tables/DefinitionTables.h"
#include "localworld/trainers/LocalTrainers.h"

/// What belongs to the title itself: the sample game's tables, and the files in localworld/title.
struct LocalTitle {
  /// Remembers in the folder when each value last changed, so that clients fetch only what is new to them.
  LocalTitle(const std::string& content, const Folder& memory);

  TitleData data;  // with "Manifest", the tables' versions
  std::shared_ptr<const DefinitionTables> tables;
  std::vector<ItemDefinition> catalog;
  LocalTrainers trainers;
  std::vector<TitleNewsItem> news;  // the newest first
  Json newPlayer;                   // what a LocalPlayer begins with, and its first items
  std::vector<std::string> bots;    // names of the game's own players, the most famous first

 private:
  /// Races, chests, eggs and bundles are items, too.
  void AddDefinedItems();
};
