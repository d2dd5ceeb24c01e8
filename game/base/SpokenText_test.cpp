#include "game/base/SpokenText.h"

#include "engine/testing/Testing.h"
#include "game/base/AudioManager.h"

TEST(SpokenTextTest, SaysTheVowelsOfWhatAppearsAndAsksUpwards) {
  World world;
  RegisterAudio();
  AddSounds();
  SpokenText voice;
  std::string said;
  float highest = 0, last = 0;
  constexpr std::string_view text = "Hm, this is Emberkit. Shall it fight for you?";
  for (int frame = 0; frame <= 60; frame++) {
    voice.Show(text, float(frame) / 60);
    for (Source* source : world.All<Source>()) {
      if (!source->sound || source->object->name.ends_with("told")) continue;
      said += source->sound->name().back();
      last = source->pitch;
      if (frame < 30) highest = std::max(highest, last);
      source->object->name += "told";
    }
    world.Frame(1 / 60.0);
  }
  EXPECT_GE(said.size(), 6u) << said;
  EXPECT_LE(said.size(), 11u) << said;  // the syllables don't overlap
  EXPECT_EQ(said[0], 'I');
  EXPECT_GT(last, highest * 1.05f);
}
