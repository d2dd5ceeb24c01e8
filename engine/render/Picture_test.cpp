#include "engine/render/Picture.h"

#include "engine/testing/Testing.h"

TEST(PictureTest, KeepsItsPixelsThroughAFile) {
  Picture picture(3, 2);
  picture.pixels = {255, 0, 0, 255, 0,   0,  0,   0,   64, 32, 0, 64,  // the lower row comes first
                    0,   0, 9, 255, 100, 50, 100, 200, 1,  2,  3, 255};
  EXPECT_EQ(ReadPicture(WritePng(picture)), picture);
}

TEST(PictureTest, HalvesEvenAndOddSides) {
  Picture picture(3, 2);
  for (int i = 0; i < 6; i++) *picture.At(i % 3, i / 3) = uint8_t(i * 10);
  EXPECT_EQ(*Halve(picture, 1, 1).At(0, 0), 20);  // the mean of 0, 10, 30 and 40
  EXPECT_EQ(*Halve(picture, 2, 1).At(1, 0), 35);  // the last column has no neighbour, so it counts twice
}

TEST(PictureTest, RefusesWhatStrangersMaySend) {
  std::string good = WritePng(Picture(40, 30));
  std::string huge = good;
  huge[18] = 1;  // the third byte of the width, which is 65,576 pixels now
  for (auto& bytes :
       {std::string(), std::string("\x89PNG\r\n\x1a\n"), good.substr(0, good.size() / 2), huge, std::string("GIF89a")})
    EXPECT_THROW(ReadPicture(bytes), std::runtime_error);
  EXPECT_THROW(ReadPicture(good, 39), std::runtime_error);
  EXPECT_NO_THROW(ReadPicture(good, 40));
}
