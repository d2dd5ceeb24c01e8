#include "game/data/SavedTexts.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/device/Prefs.h"

namespace {
std::string KeyOf(const std::string& player) { return player + "UnsentTexts"; }
bool IsTold(const UserDataRecord& record) { return record.isKnown && !record.Value.empty(); }
}  // namespace

SavedTexts::SavedTexts(std::string player) : m_player(std::move(player)) {
  std::string kept = Prefs().GetText(KeyOf(m_player));
  if (!kept.empty() && !ReadJson(kept, m_unsent).Empty()) m_unsent.clear();
}

void SavedTexts::Keep() const {
  if (m_player.empty()) return;
  m_unsent.empty() ? Prefs().Remove(KeyOf(m_player)) : Prefs().Set(KeyOf(m_player), WriteJson(m_unsent).Text());
}

void SavedTexts::Change(const Texts& texts) {
  for (auto& [key, text] : texts) {
    auto stored = m_stored.find(key);
    if (auto unsent = m_unsent.find(key); unsent != m_unsent.end())
      unsent->second.text = text;
    else if (stored == m_stored.end() || text != stored->second)
      m_unsent[key] = {text, {stored == m_stored.end() ? "" : stored->second}};
  }
  Keep();
}

void SavedTexts::Complete(UserDataRecords& told) {
  for (auto& [key, record] : told) IsTold(record) ? void(m_stored[key] = record.Value) : Doubt(key);
  std::erase_if(m_unsent, [&](auto& entry) {
    auto& [key, change] = entry;
    UserDataRecord& record = told[key];
    if (IsTold(record) && std::ranges::count(change.before, record.Value) == 0) return true;
    record.Value = change.text;
    record.isKnown = true;
    return false;
  });
  Keep();
}

void SavedTexts::AddArrived(UserDataRecords& answer) const {
  for (auto& [key, text] : m_arrivedSince) answer[key].Value = text;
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

SavedTexts::Texts SavedTexts::Send() {
  Texts texts;
  for (auto& [key, change] : m_unsent) {
    texts[key] = change.text;
    if (std::ranges::count(change.before, change.text) == 0) change.before.push_back(change.text);
  }
  Keep();
  return texts;
}

void SavedTexts::Arrived(const Texts& sent) {
  for (auto& [key, text] : sent) {
    m_stored[key] = m_arrivedSince[key] = text;
    auto change = m_unsent.find(key);
    if (change == m_unsent.end()) continue;
    change->second.before = {text};
    if (change->second.text == text) m_unsent.erase(change);
  }
  Keep();
}
