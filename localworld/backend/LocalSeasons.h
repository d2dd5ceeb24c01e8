#pragma once
#include <span>

#include "engine/device/Files.h"
#include "game/records/player/SeasonData.h"

class LocalBackend;

/// The season that players fight for. When it ends, each finds a chest for the fame reached, and a
/// message about it, and the title remembers the winners.
class LocalSeasons {
 public:
  /// Keeps the present season in a file of that folder.
  LocalSeasons(LocalBackend& backend, Folder memory);
  /// Ends it if its time has come.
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
