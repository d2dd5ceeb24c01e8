/*
 * Checks that packing and encoding can be undone, that bad input gives nothing, and that the
 * digests match known values.
 */
#include "engine/base/Codec.h"

#include "engine/testing/Testing.h"

TEST(Codec, GzipBothWaysWithinALimit) {
  std::string text;
  // The text is longer than Gunzip's 64 KB part, so its loop has to run several times.
  for (int i = 0; i < 100'000; i++) text += std::to_string(i * 7919);
  std::string packed = Gzip(text);
  // These letters encode 1F 8B 08, the start of a gzip header.
  EXPECT_TRUE(ToBase64(packed).starts_with("H4sI"));
  EXPECT_EQ(Gunzip(packed, text.size()), text);
  EXPECT_EQ(Gunzip(packed, text.size() - 1), std::nullopt);
  EXPECT_EQ(Gunzip(Gzip(""), 0), "");
  EXPECT_EQ(Gunzip(Gzip("a") + Gzip("b"), 2), "ab");
  std::string damaged = packed;
  damaged[packed.size() / 2] ^= 1;
  for (const std::string& bad :
       {std::string(), std::string("plain text"), packed.substr(0, packed.size() - 1), damaged, packed + "x"})
    EXPECT_EQ(Gunzip(bad, 1 << 20), std::nullopt);
}

TEST(Codec, Base64) {
  // The length is given because the first byte is a zero, which would end the text.
  std::string_view bytes("\0\xff~?!", 5);
  for (size_t size = 0; size <= bytes.size(); size++)
    EXPECT_EQ(FromBase64(ToBase64(bytes.substr(0, size))), bytes.substr(0, size));
  // The bytes FB FF 3F split into 62, 63, 60 and 63, which covers both special letters.
  EXPECT_EQ(ToBase64("\xfb\xff?"), "+/8/");
  EXPECT_EQ(FromBase64("Y\r\nQ=="), "a");
  for (const char* bad : {"YQ", "YQ=", "Y===", "=YQ=", "Y*==", "YQ==YQ=="}) EXPECT_EQ(FromBase64(bad), std::nullopt) << bad;
}

TEST(Codec, Digests) {
  EXPECT_EQ(ToHex(Md5("")), "D41D8CD98F00B204E9800998ECF8427E");
  EXPECT_EQ(ToHex(Sha256("abc")), "BA7816BF8F01CFEA414140DE5DAE2223B00361A396177A9CB410FF61F20015AD");
}
