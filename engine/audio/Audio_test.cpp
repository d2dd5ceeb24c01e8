#include "engine/audio/Audio.h"

#include <SDL.h>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <numeric>
#include <sndfile.h>
#include <unistd.h>

#include "engine/assets/AssetStore.h"
#include "engine/audio/Source.h"
#include "engine/base/MainLoop.h"
#include "engine/base/Time.h"
#include "engine/objects/World.h"
#include "engine/testing/Testing.h"

namespace {
/// Makes a sound whose samples can be recognised: first, first + 1, … on the left, and the same numbers below zero on the right.
Asset<Sound> Steps(int first, int count) {
  std::vector<int16_t> samples;
  for (int i = 0; i < count; i++) samples.insert(samples.end(), {int16_t(first + i), int16_t(-first - i)});
  return Asset<Sound>::Of(std::make_shared<Sound>("steps", samples, 48000));
}

struct AudioTest : testing::Test {
  World world;
  AudioTest() {
    RegisterAudio();
    Audio().Mix(100);  // the sounds of the last test fade out
  }
  Source& Make(Asset<Sound> sound) {
    Source& source = world.Create("Radio")->Add<Source>();
    source.sound = std::move(sound);
    return source;
  }
  /// The next samples on the left side.
  std::vector<int> Hear(size_t count) {
    std::vector<int> heard;
    std::vector<float> mixed = Audio().Mix(count);
    for (size_t i = 0; i < mixed.size(); i += 2) {
      EXPECT_NEAR(mixed[i], -mixed[i + 1], 1e-4);
      heard.push_back(int(std::lround(mixed[i] * 32768)));
    }
    return heard;
  }
};
}  // namespace

TEST_F(AudioTest, AnIntroFlowsIntoItsLoopWhileTheGameIsPaused) {
  Source &intro = Make(Steps(1000, 700)), &loop = Make(Steps(1700, 300));
  loop.loop = true;
  double start = Audio().Time() + 0.2;
  intro.PlayAt(start);
  loop.PlayAt(start + intro.sound->length());
  EXPECT_TRUE(loop.Playing());
  world.Frame(0);
  for (int sample : Hear(9600)) ASSERT_EQ(sample, 0);
  Time().scale = 0;
  std::vector<int> heard;
  for (size_t block : {1, 333, 366, 17, 1083}) {  // the result is the same, however many samples are asked for at once
    std::vector<int> more = Hear(block);
    heard.insert(heard.end(), more.begin(), more.end());
    world.Frame(0);
  }
  Time().scale = 1;
  for (int i = 0; i < 1800; i++) ASSERT_EQ(heard[size_t(i)], i < 1000 ? 1000 + i : 1700 + (i - 1000) % 300) << i;
  EXPECT_FALSE(intro.Playing());
  EXPECT_TRUE(loop.Playing());
}

TEST_F(AudioTest, GroupsAndVolumesMultiply) {
  Mixer mixer("Master  volume=MasterVolume\n  Music  volume=MusicVolume\n  Sound\n");
  Source& source = Make(Steps(8000, 9000));
  source.group = mixer.Groups("Master/Music").at(0);
  source.volume = 0.5f;
  source.Play();
  EXPECT_EQ(Hear(1)[0], 4000);
  source.PlayOnce(Steps(2000, 9000), 0.5f);  // it is mixed with the first one
  EXPECT_NEAR(Hear(1)[0], 4000 + 500, 1);

  EXPECT_TRUE(mixer.SetVolume("MasterVolume", -20));
  EXPECT_FALSE(mixer.SetVolume("SoundVolume", -20));
  EXPECT_EQ(mixer.Volume("MasterVolume"), -20);
  world.Frame(0);
  Hear(1000);  // OpenAL changes the volume gradually
  EXPECT_NEAR(Hear(1)[0], (4500 + 500 + 250) / 10, 3);
  mixer.SetVolume("MusicVolume", -100);
  world.Frame(0);
  Hear(1000);
  EXPECT_EQ(Hear(1)[0], 0);
}

TEST_F(AudioTest, SoundsEndWithTheirSource) {
  Source &first = Make(Steps(100, 9000)), &second = Make(Steps(1000, 9000));
  first.pitch = 2;
  first.Play();
  second.PlayAt(Audio().Time() + 0.1);
  Hear(4400);
  EXPECT_TRUE(first.Playing());
  Hear(200);
  EXPECT_FALSE(first.Playing());
  second.object->SetActive(false);
  EXPECT_FALSE(second.Playing());
  second.Play();
  EXPECT_FALSE(second.Playing());
  second.playOnEnable = true;
  second.object->SetActive(true);
  EXPECT_EQ(Hear(1)[0], 1000);
  world.Destroy(second.object);
  Hear(100);
  EXPECT_EQ(Hear(1)[0], 0);
}

TEST_F(AudioTest, WhatIsCutShortFadesInsteadOfClicking) {
  Source& source = Make(Steps(16000, 9000));
  source.Play();
  int before = Hear(1000).back();
  source.Stop();
  EXPECT_FALSE(source.Playing());
  for (int sample : Hear(512)) {
    ASSERT_NEAR(sample, before, 100);
    before = sample;
  }
  EXPECT_EQ(Hear(1)[0], 0);
}

TEST_F(AudioTest, WithoutAnOutputTheClockFollowsTheFrames) {
  Source& source = Make(Steps(100, 4800));
  source.Play();
  double before = Audio().Time();
  world.Frame(0.05);
  EXPECT_TRUE(source.Playing());
  world.Frame(0.06);
  EXPECT_FALSE(source.Playing());
  EXPECT_NEAR(Audio().Time() - before, 0.11, 0.001);
}

TEST_F(AudioTest, LongSoundsAreDecodedWhileTheyPlayAndLoopWithoutASeam) {
  constexpr int length = 500000;  // more than ten seconds, and no multiple of a piece's length
  std::filesystem::path path = std::filesystem::temp_directory_path() / ("long" + std::to_string(getpid()) + ".flac");
  SF_INFO info{0, 48000, 2, SF_FORMAT_FLAC | SF_FORMAT_PCM_16, 0, 0};
  SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
  auto sampleAt = [](int i) { return int16_t(i % length % 30011 + 1); };
  std::vector<int16_t> samples;
  for (int i = 0; i < length; i++) samples.insert(samples.end(), {sampleAt(i), int16_t(-sampleAt(i))});
  sf_writef_short(file, samples.data(), length);
  sf_close(file);
  Assets().catalogue.Add({"long", "flac", path, {}, {}});
  Asset<Sound> sound = Assets().Now<Sound>("long");
  std::filesystem::remove(path);
  ASSERT_TRUE(sound) << sound.failure();
  EXPECT_EQ(sound->sampleCount(), size_t(length));

  Source &loop = Make(sound), &once = Make(sound);
  loop.loop = true;
  loop.PlayAt(Audio().Time() + 0.01);
  std::vector<int> heard = Hear(480 + 2 * length);
  for (int i = 0; i < 2 * length; i++) ASSERT_EQ(heard[size_t(480 + i)], sampleAt(i)) << i;
  loop.Stop();
  once.Play();
  Hear(length - 10);
  EXPECT_TRUE(once.Playing());
  Hear(20);
  EXPECT_FALSE(once.Playing());
  loop.from = 5;
  loop.Play();
  heard = Hear(length);
  for (int i = 0; i < length; i++) ASSERT_EQ(heard[size_t(i)], sampleAt(240000 + i)) << i;
}

TEST_F(AudioTest, FilesOfAllKinds) {
  std::filesystem::path folder = std::filesystem::temp_directory_path() / ("sounds" + std::to_string(getpid()));
  std::filesystem::create_directories(folder);
  struct Kind {
    std::string name;
    int format, channels;
    float level = 0.25f;
  };
  for (const Kind& kind : {Kind{"a.flac", SF_FORMAT_FLAC | SF_FORMAT_PCM_16, 1},
                           {"b.wav", SF_FORMAT_WAV | SF_FORMAT_PCM_16, 2},
                           {"c.ogg", SF_FORMAT_OGG | SF_FORMAT_VORBIS, 2},
                           {"loud.ogg", SF_FORMAT_OGG | SF_FORMAT_VORBIS, 2, 1.2f}}) {
    SF_INFO info{0, 22050, kind.channels, kind.format, 0, 0};
    SNDFILE* file = sf_open((folder / kind.name).c_str(), SFM_WRITE, &info);
    std::vector<float> samples(size_t(1000 * kind.channels), kind.level);
    sf_writef_float(file, samples.data(), 1000);
    sf_close(file);
  }
  std::ofstream(folder / "broken.ogg") << "noise";
  Assets().catalogue.AddFolder(folder);
  for (const char* name : {"a", "b", "c"}) {
    Asset<Sound> sound = Assets().Now<Sound>(name);
    ASSERT_TRUE(sound) << sound.failure();
    EXPECT_EQ(sound->name(), name);
    EXPECT_EQ(sound->sampleCount(), 1000u);
    EXPECT_EQ(sound->frequency(), 22050);
    Make(sound).Play();
    std::vector<float> heard = Audio().Mix(2100);
    EXPECT_NEAR(heard[2000], 0.25, 0.03) << name;
    EXPECT_NEAR(heard[2001], 0.25, 0.03) << name;
  }
  Make(Assets().Now<Sound>("loud")).Play();
  EXPECT_GT(Audio().Mix(1000)[1000], 0.9f);  // it is too loud, but the sample doesn't turn negative
  ExpectLog("plays nothing: broken");
  Make(Assets().Now<Sound>("broken")).Play();
  std::filesystem::remove_all(folder);
}

TEST_F(AudioTest, PlaysOnWhenTheOutputChanges) {
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  Audio().Start();
  ASSERT_TRUE(Audio().HasOutput());
  Owner listener;
  std::string told;
  Audio().deviceChanged.Connect(listener, [&](bool other) { told += other ? "other;" : "again;"; });
  Source& source = Make(Steps(100, 100));
  source.loop = true;
  source.Play();
  auto moves = [&] {
    double before = Audio().Time();
    auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(10);
    while (Audio().Time() < before + 0.02 && std::chrono::steady_clock::now() < limit) std::this_thread::yield();
    return Audio().Time() >= before + 0.02;
  };
  EXPECT_TRUE(moves());
  SDL_Event event{};
  event.type = SDL_AUDIODEVICEREMOVED;
  event.adevice.which = 2;  // SDL's number of the first output
  SDL_PushEvent(&event);
  MainLoop::Get().RunPosted();
  Audio().Restart(64);
  EXPECT_EQ(told, "other;again;");
  EXPECT_EQ(Audio().bufferSize(), 64);
  EXPECT_TRUE(moves());
  EXPECT_TRUE(source.Playing());
  Audio().Stop();
}
