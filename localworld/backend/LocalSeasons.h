#pragma once
#include "engine/device/Files.h"
#include "game/records/player/SeasonData.h"

class LocalBackend;

/// The season that players fight for. When it ends, each finds a chest for the fame reached, and a message about it.
class LocalSeasons {
 public:
  /// Remembers the present one in the folder.
  LocalSeasons(LocalBackend& backend, Folder memory);
  /// Ends it if its time has come.
  void Update();
  void End();

 private:
  void Begin(int number);
  LocalBackend& m_backend;
  Folder m_memory;
  SeasonData m_present;
};
