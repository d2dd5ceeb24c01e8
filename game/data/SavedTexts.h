#pragma once
#include <map>
#include <string>
#include <vector>

#include "game/contracts/OnlineData.h"

/// What one player changes and the backend keeps, as texts by its keys: teams, outfits and the like. A change waits here, and on
/// the device, until the backend has it: `SavedTextsUpload` brings it there.
class SavedTexts {
 public:
  using Texts = std::map<std::string, std::string>;
  SavedTexts() = default;
  /// With what the program's last end kept from the backend.
  explicit SavedTexts(std::string player);

  /// What the backend has already is no change.
  void Change(const Texts& texts);
  /// Puts the changes that the backend lacks into what it tells. Each counts while the backend holds what that began with: else
  /// another device has changed it since.
  void Complete(UserDataRecords& told);
  /// What was told of it may have lacked something: it's asked for once more before anything takes its place.
  void Doubt(const std::string& key) { m_stored.erase(key); }
  /// Asked for it alone, the backend had none.
  void SetNone(const std::string& key) { m_stored.try_emplace(key); }
  bool IsStored(const std::string& key) const { return m_stored.contains(key); }

  /// When all of it is being asked for: what arrives at the backend from now on …
  void BeginAsking() { m_arrivedSince.clear(); }
  /// … is newer than that answer, and is put into it.
  void AddArrived(UserDataRecords& answer) const;

  bool HasUnsent() const { return !m_unsent.empty(); }
  bool IsUnsent(const std::string& key) const { return m_unsent.contains(key); }
  /// None when the backend has told of all that is to be overwritten.
  std::vector<std::string> Doubtful() const;
  /// The present changes, which the backend may have from now on.
  Texts Send();
  void Arrived(const Texts& sent);

 private:
  struct Unsent {
    std::string text;
    std::vector<std::string> before;  // what the backend may hold by now: what it held, and all that was sent since
    DESCRIBE(Unsent, Nothing, FIELDS(text, before))
  };
  void Keep() const;
  std::string m_player;  // none: nothing is kept on the device
  std::map<std::string, Unsent> m_unsent;
  Texts m_stored;  // as far as the backend has told
  Texts m_arrivedSince;
};
