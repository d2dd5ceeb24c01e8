#pragma once
#include "engine/device/Files.h"
#include "game/contracts/OnlineData.h"
#include "game/records/tables/DefinitionTables.h"
#include "localworld/trainers/LocalTrainers.h"

/// The data of the title itself: the sample game's tables, and the files in localworld/title.
struct LocalTitle {
  /// `memory` stores when each value last changed, so that clients fetch only what is new to them.
  LocalTitle(const std::string& content, const Folder& memory);

  TitleData data;  // this includes "Manifest", which has the tables' versions
  std::shared_ptr<const DefinitionTables> tables;
  std::vector<ItemDefinition> catalog;
  LocalTrainers trainers;
  std::vector<TitleNewsItem> news;  // the newest first
  Json newPlayer;                   // what a new LocalPlayer has, and its first items
  std::vector<std::string> bots;    // the names of the bots, the most famous one first

 private:
  /// Adds items for races, chests, eggs and bundles.
  void AddDefinedItems();
};
