#include "game/records/social/SocialWire.h"

void SocialWriter::Write(const std::string& text) {
  for (size_t rest = text.size(); true; rest >>= 7) {
    bool isLast = rest < 0x80;
    m_writer.Write(uint8_t((rest & 0x7F) | (isLast ? 0 : 0x80)));
    if (isLast) break;
  }
  m_writer.Append(text.data(), text.size());
}

void SocialWriter::Write(const Bytes& bytes) {
  m_writer.Write(int32_t(bytes.size()));
  m_writer.Append(bytes.data(), bytes.size());
}

void SocialReader::Read(std::string& text) {
  uint64_t length = 0;
  for (int shift = 0; true; shift += 7) {
    if (shift == 35) throw WireFailure("a text's length has more than 5 bytes");
    auto group = m_reader.Read<uint8_t>();
    length |= uint64_t(group & 0x7F) << shift;
    if (group < 0x80) break;
  }
  std::span<const uint8_t> read = m_reader.ReadBytes(length);
  text.assign(read.begin(), read.end());
}

void SocialReader::Read(Bytes& bytes) {
  std::span<const uint8_t> read = m_reader.ReadBytes(m_reader.Read<uint32_t>());
  bytes.assign(read.begin(), read.end());
}
