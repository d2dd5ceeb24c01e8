#pragma once
#include <map>
#include <string>
#include <vector>

#include "game/contracts/OnlineData.h"

/// Texts that the player changes and the backend stores, by their keys: teams, outfits and the like. A change is kept here and on
/// the device until `SavedTextsUpload` has sent it.
class SavedTexts {
 public:
  using Texts = std::map<std::string, std::string>;
  SavedTexts() = default;
  /// Begins with the changes that the last run couldn't send.
  explicit SavedTexts(std::string player);

  /// Adds those texts that differ from what the backend has.
  void Change(const Texts& texts);
  /// Puts the unsent changes into an answer of the backend. If another device has changed a text meanwhile, that text stays, and
  /// the own change is dropped.
  void Complete(UserDataRecords& told);
  /// The last answer may not have contained this text. So the backend is asked again before the text is replaced.
  void Doubt(const std::string& key) { m_stored.erase(key); }
  /// The backend was asked for this text alone, and has none.
  void SetNone(const std::string& key) { m_stored.try_emplace(key); }
  bool IsStored(const std::string& key) const { return m_stored.contains(key); }

  /// Call this before all texts are fetched. From then on, texts that the backend receives are remembered …
  void BeginAsking() { m_arrivedSince.clear(); }
  /// … and this puts them into the answer, which may be older.
  void AddArrived(UserDataRecords& answer) const;

  bool HasUnsent() const { return !m_unsent.empty(); }
  bool IsUnsent(const std::string& key) const { return m_unsent.contains(key); }
  /// If it isn't certain what the backend has for some of the unsent texts, this gives all their keys. Otherwise it is empty.
  std::vector<std::string> Doubtful() const;
  /// Gives the changes that must be sent, and remembers that the backend may have them from now on.
  Texts Send();
  void Arrived(const Texts& sent);

 private:
  struct Unsent {
    std::string text;
    std::vector<std::string> before;  // all texts that the backend may have now: the old one, and those sent since
    DESCRIBE(Unsent, Nothing, FIELDS(text, before))
  };
  void Keep() const;
  std::string m_player;  // if it is empty, nothing is kept on the device
  std::map<std::string, Unsent> m_unsent;
  Texts m_stored;  // what the backend has, as far as that is known
  Texts m_arrivedSince;
};
