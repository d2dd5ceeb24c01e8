#pragma once
#include <map>
#include <string>
#include <vector>

#include "game/contracts/OnlineData.h"

/// What the player changes and the backend keeps, as texts by its keys: teams, outfits and the like. A change waits here, and on
/// the device, until the backend has it: `SavedTextsUpload` brings it there.
class SavedTexts {
 public:
  using Texts = std::map<std::string, std::string>;

  /// What the backend has already is no change.
  void Change(const std::string& player, const Texts& texts);
  /// Puts the changes that the backend lacks into what it tells. Each counts while it holds what that began with: else another
  /// device has changed it since.
  void Complete(const std::string& player, UserDataRecords& told);
  /// What was told of it may have lacked something: it's asked for once more before anything takes its place.
  void Doubt(const std::string& key) { m_stored.erase(key); }
  bool IsStored(const std::string& key) const { return m_stored.contains(key); }

  bool HasUnsent() const { return !m_unsent.empty(); }
  bool IsUnsent(const std::string& key) const { return m_unsent.contains(key); }
  /// None when the backend has told of all that is to be overwritten.
  std::vector<std::string> Doubtful() const;
  /// The present changes, which the backend may have from now on.
  Texts Send(const std::string& player);
  void Arrived(const std::string& player, const Texts& sent);

 private:
  struct Unsent {
    std::string text;
    std::string origin;  // what the backend held before …
    std::string sent;    // … or may hold by now, if only the answer was lost
    DESCRIBE(Unsent, Nothing, FIELDS(text, origin, sent))
  };
  void Keep(const std::string& player) const;
  std::map<std::string, Unsent> m_unsent;
  Texts m_stored;  // as far as the backend has told
};
