/*
 * Converts bytes to and from gzip and Base64, hashes them and writes them as hex, with zlib and
 * OpenSSL doing the work. Gzip and the digests throw when they fail, while Gunzip and FromBase64
 * return nothing for bad input. Feed and Receive point a zlib stream at memory that the caller
 * owns, so those buffers must stay in place until the stream is done.
 */
#include "engine/base/Codec.h"

#include <algorithm>
#include <cstdint>
#include <cstring>
#include <memory>
#include <openssl/evp.h>
#include <stdexcept>
#include <zlib.h>

namespace {
// Adding 16 to the window bits makes zlib write, and demand, a gzip header and trailer.
constexpr int gzipFormat = 16 + MAX_WBITS;

// zlib counts in 32 bits, so both callers check the size before this narrowing.
void Feed(z_stream& stream, std::string_view bytes) {
  stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
  stream.avail_in = uInt(bytes.size());
}
void Receive(z_stream& stream, char* to, size_t count) {
  stream.next_out = reinterpret_cast<Bytef*>(to);
  stream.avail_out = uInt(count);
}
}  // namespace

std::string Gzip(std::string_view bytes) {
  z_stream stream{};
  // Half the 32-bit range leaves room for deflateBound, whose result must fit the output counter
  // too.
  if (bytes.size() > UINT32_MAX / 2 ||
      deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, gzipFormat, 8, Z_DEFAULT_STRATEGY))
    throw std::runtime_error("cannot compress this");
  // The bound covers the worst case for this stream, so a single deflate call with Z_FINISH
  // completes it.
  std::string packed(deflateBound(&stream, uLong(bytes.size())), '\0');
  Feed(stream, bytes);
  Receive(stream, packed.data(), packed.size());
  deflate(&stream, Z_FINISH);
  packed.resize(stream.total_out);
  deflateEnd(&stream);
  return packed;
}

namespace {
/// The size that the end of the data names. Wrong data can't make it larger than is possible.
size_t SizeHint(std::string_view bytes, size_t limit) {
  uint32_t size = 0;
  // A gzip trailer ends with the unpacked length. This is only a hint for reserving memory, as
  // joined data name just their last part.
  if (bytes.size() > sizeof size) std::memcpy(&size, bytes.data() + bytes.size() - sizeof size, sizeof size);
  return std::min({size_t(size), limit, bytes.size() * 1032});  // nothing can be packed more than that
}
}  // namespace

std::optional<std::string> Gunzip(std::string_view bytes, size_t limit) {
  z_stream stream{};
  if (bytes.empty() || bytes.size() > UINT32_MAX || inflateInit2(&stream, gzipFormat)) return {};
  // Frees the inflate state on every return below.
  std::unique_ptr<z_stream, int (*)(z_stream*)> end(&stream, inflateEnd);
  Feed(stream, bytes);
  std::string text, part(size_t(1) << 16, '\0');
  text.reserve(SizeHint(bytes, limit));
  for (;;) {
    Receive(stream, part.data(), part.size());
    int result = inflate(&stream, Z_NO_FLUSH);
    // Incomplete data end here as well: with no input left, inflate makes no progress and returns
    // Z_BUF_ERROR.
    if (result != Z_OK && result != Z_STREAM_END) return {};
    text.append(part, 0, part.size() - stream.avail_out);
    // Tested after each 64 KB part, so a small input that unpacks to a huge text is given up
    // early.
    if (text.size() > limit) return {};
    if (result == Z_STREAM_END && stream.avail_in == 0) return text;
    if (result == Z_STREAM_END) inflateReset(&stream);  // the data have another part
  }
}

std::string ToBase64(std::string_view bytes) {
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // OpenSSL adds a zero at the end
  auto* in = reinterpret_cast<const unsigned char*>(bytes.data());
  // The returned length leaves out the final zero, so this cuts it off.
  text.resize(size_t(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), in, int(bytes.size()))));
  return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
  std::string clean(text);
  std::erase_if(clean, [](char c) { return c == ' ' || (c >= '\t' && c <= '\r'); });
  size_t letters = clean.find_last_not_of('=') + 1, padding = clean.size() - letters;
  // Padding may stand only at the end: in "YQ==YQ==" the first = is at 2, before the 6 that
  // `letters` holds.
  if (clean.size() % 4 || padding > 2 || clean.find('=') < letters) return {};
  std::string bytes(clean.size() / 4 * 3, '\0');
  auto* in = reinterpret_cast<const unsigned char*>(clean.data());
  if (EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()), in, int(clean.size())) < 0) return {};
  // OpenSSL decodes padding as zero bytes: "YQ==" gives 3 bytes, of which 2 go.
  bytes.resize(bytes.size() - padding);
  return bytes;
}

namespace {
std::string Digest(std::string_view bytes, const EVP_MD* kind) {
  std::string digest(EVP_MAX_MD_SIZE, '\0');
  unsigned int size = 0;
  if (!EVP_Digest(bytes.data(), bytes.size(), reinterpret_cast<unsigned char*>(digest.data()), &size, kind, nullptr))
    throw std::runtime_error("this device refuses the digest");
  digest.resize(size);
  return digest;
}
}  // namespace

std::string Md5(std::string_view bytes) { return Digest(bytes, EVP_md5()); }
std::string Sha256(std::string_view bytes) { return Digest(bytes, EVP_sha256()); }

std::string ToHex(std::string_view bytes) {
  static constexpr char digits[] = "0123456789ABCDEF";
  std::string text;
  // The unsigned type keeps both indexes within 0 to 15, also for bytes above 127.
  for (unsigned char byte : bytes) text.append({digits[byte >> 4], digits[byte & 15]});
  return text;
}
