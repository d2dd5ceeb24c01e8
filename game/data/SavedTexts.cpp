#include "game/data/SavedTexts.h"

#include "engine/base/Json.h"
#include "engine/device/Prefs.h"

namespace {
std::string KeyOf(const std::string& player) { return player + "UnsentTexts"; }
}  // namespace

void SavedTexts::Keep(const std::string& player) const {
  m_unsent.empty() ? Prefs().Remove(KeyOf(player)) : Prefs().Set(KeyOf(player), WriteJson(m_unsent).Text());
}

void SavedTexts::Change(const std::string& player, const Texts& texts) {
  for (auto& [key, text] : texts) {
    auto stored = m_stored.find(key);
    std::string origin = stored == m_stored.end() ? "" : stored->second;
    if (auto unsent = m_unsent.find(key); unsent != m_unsent.end())
      unsent->second.text = text;
    else if (stored == m_stored.end() || text != origin)
      m_unsent[key] = {text, origin, {}};
  }
  Keep(player);
}

void SavedTexts::Complete(const std::string& player, UserDataRecords& told) {
  if (std::string kept = Prefs().GetText(KeyOf(player)); m_unsent.empty() && !kept.empty())  // by the program's last end
    if (!ReadJson(kept, m_unsent).Empty()) m_unsent.clear();
  for (auto& [key, record] : told) record.isKnown && !record.Value.empty() ? void(m_stored[key] = record.Value) : Doubt(key);
  std::erase_if(m_unsent, [&](auto& entry) {
    auto& [key, change] = entry;
    UserDataRecord& record = told[key];
    bool isKnown = record.isKnown && !record.Value.empty();
    if (isKnown && record.Value != change.origin && record.Value != change.sent) return true;
    record.Value = change.text;
    record.isKnown = true;
    return false;
  });
  Keep(player);
}

std::vector<std::string> SavedTexts::Doubtful() const {
  std::vector<std::string> all;
  bool isAny = false;
  for (auto& [key, change] : m_unsent) {
    all.push_back(key);
    isAny |= !IsStored(key);
  }
  return isAny ? all : std::vector<std::string>();
}

SavedTexts::Texts SavedTexts::Send(const std::string& player) {
  Texts texts;
  for (auto& [key, change] : m_unsent) texts[key] = change.sent = change.text;
  Keep(player);
  return texts;
}

void SavedTexts::Arrived(const std::string& player, const Texts& sent) {
  for (auto& [key, text] : sent) {
    m_stored[key] = text;
    auto change = m_unsent.find(key);
    if (change == m_unsent.end()) continue;
    change->second.origin = text;
    if (change->second.text == text) m_unsent.erase(change);
  }
  Keep(player);
}
