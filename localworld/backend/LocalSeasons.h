#pragma once
#include <span>

#include "engine/device/Files.h"
#include "game/records/player/SeasonData.h"

class LocalBackend;

/// The season for which players fight. At its end, each player gets a chest for the fame that was reached, and a message. The
/// title keeps the names of the best ones.
class LocalSeasons {
 public:
  /// The present season is stored in this folder.
  LocalSeasons(LocalBackend& backend, Folder memory);
  /// Ends the season if it is time.
  void Update();
  void End();
  int Number() const { return m_present.SeasonId; }

 private:
  void Begin(int number);
  void KeepWinners(int season, std::span<const std::string> ranking);
  LocalBackend& m_backend;
  Folder m_memory;
  SeasonData m_present;
};
