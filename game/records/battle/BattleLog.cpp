#include "game/records/battle/BattleLog.h"

#include <algorithm>

#include "engine/base/Codec.h"
#include "engine/base/Log.h"
#include "engine/net/ByteReader.h"

int BattleLogEntry::ResultDiff() const {
  auto knockedOut = [](const BattleLogTeam& team) { return int(std::ranges::count(team, 0, &MonsterBattleLogData::hp)); };
  if (resultDiff == -1) resultDiff = std::abs(knockedOut(opponentTeam) - knockedOut(playerTeam));
  return resultDiff;
}

bool BattleLogEntry::operator==(const BattleLogEntry& other) const {
  return timeStamp == other.timeStamp && won == other.won && opponentID == other.opponentID && playerFame == other.playerFame &&
         opponentFame == other.opponentFame && opponentTeam == other.opponentTeam && playerTeam == other.playerTeam;
}

void PlayerBattleLog::AddEntry(BattleLogEntry newEntry) {
  if (m_entries.size() >= MAX_ENTRIES) m_entries.erase(m_entries.begin());
  m_entries.push_back(std::move(newEntry));
}

std::vector<BattleLogEntry> PlayerBattleLog::GetEntriesForPlayer(std::string_view playerId) const {
  std::vector<BattleLogEntry> found;
  std::ranges::copy_if(m_entries, std::back_inserter(found), [&](auto& entry) { return entry.opponentID == playerId; });
  return found;
}

// The stored form differs from the wire's: a text's length is written with 7 bits in each byte, and a monster takes 7 bytes.
namespace {
constexpr size_t mostLogBytes = 1 << 20;

void WriteLogText(ByteWriter& writer, const std::string& text) {
  size_t length = text.size();
  for (; length >= 0x80; length >>= 7) writer.Write(uint8_t(length | 0x80));
  writer.Write(uint8_t(length));
  writer.Append(text.data(), text.size());
}

std::string ReadLogText(ByteReader& reader) {
  size_t length = 0;
  for (int shift = 0;; shift += 7) {
    auto part = reader.Read<uint8_t>();
    length |= size_t(part & 0x7F) << shift;
    if (part < 0x80) break;
    if (shift == 28) throw WireFailure("a text without end");
  }
  std::span<const uint8_t> bytes = reader.ReadBytes(length);
  return {bytes.begin(), bytes.end()};
}

void WriteLogTeam(ByteWriter& writer, const BattleLogTeam& team) {
  for (const MonsterBattleLogData& monster : team) writer.Write(uint16_t(monster.raceID), uint8_t(monster.level), monster.hp);
}

void ReadLogTeam(ByteReader& reader, BattleLogTeam& team) {
  for (MonsterBattleLogData& monster : team) {
    monster.raceID = reader.Read<uint16_t>();
    monster.level = reader.Read<uint8_t>();
    monster.hp = reader.Read<float>();
  }
}

void WriteLogEntry(ByteWriter& writer, const BattleLogEntry& entry) {
  WriteLogText(writer, entry.timeStamp.Text());
  writer.Write(entry.won);
  WriteLogText(writer, entry.opponentID);
  WriteLogText(writer, entry.opponentName);
  writer.Write(entry.playerFame, entry.opponentFame);
  WriteLogTeam(writer, entry.opponentTeam);
  WriteLogTeam(writer, entry.playerTeam);
}

BattleLogEntry ReadLogEntry(ByteReader& reader) {
  BattleLogEntry entry;
  std::optional<DateTime> time = DateTime::Parse(ReadLogText(reader));
  if (!time) throw WireFailure("a battle without a date");
  entry.timeStamp = *time;
  reader.Read(entry.won);
  entry.opponentID = ReadLogText(reader);
  entry.opponentName = ReadLogText(reader);
  reader.Read(entry.playerFame, entry.opponentFame);
  ReadLogTeam(reader, entry.opponentTeam);
  ReadLogTeam(reader, entry.playerTeam);
  return entry;
}
}  // namespace

std::string PlayerBattleLog::Serialize() const {
  ByteWriter writer;
  for (const BattleLogEntry& entry : m_entries) WriteLogEntry(writer, entry);
  return ToBase64(Gzip({reinterpret_cast<const char*>(writer.bytes().data()), writer.size()}));
}

bool PlayerBattleLog::Deserialize(std::string_view data) {
  std::optional<std::string> bytes = FromBase64(data);
  if (bytes) bytes = Gunzip(*bytes, mostLogBytes);
  try {
    if (!bytes) throw WireFailure("no compressed text");
    ByteReader reader({reinterpret_cast<const uint8_t*>(bytes->data()), bytes->size()});
    while (reader.left()) m_entries.push_back(ReadLogEntry(reader));
    return true;
  } catch (const WireFailure& failure) {
    LogError("Error deserializing battle log: {}", failure.what());
    return false;
  }
}
