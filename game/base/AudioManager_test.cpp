#include "game/base/AudioManager.h"

#include <cmath>
#include <set>

#include "engine/audio/Audio.h"
#include "engine/base/Threads.h"
#include "engine/device/Prefs.h"
#include "engine/testing/Testing.h"

namespace {
struct AudioManagerTest : testing::Test {
  World world;
  AudioManager manager;

  AudioManagerTest() {
    RegisterAudio();
    Prefs().RemoveAll();
    Assets().catalogue.AddFolder("content");
    AddSounds();
    manager.Initialize();
  }
  float Level(const char* name) { return manager.mixer()->Volume(name).value_or(1); }
  void Run(double seconds) {
    for (int i = 0; i < std::lround(seconds * 20); i++) world.Frame(0.05);
  }
};
}  // namespace

TEST_F(AudioManagerTest, VolumesBecomeLevelsAndAreKept) {
  manager.OnStart();
  EXPECT_EQ(Prefs().GetInt("MasterVolume"), 100);
  struct Case {
    int volume;
    float level;
  } cases[] = {{100, 0}, {50, -10}, {7, -19}, {5, -19}, {4, -20}, {1, -20}, {0, -100}};
  for (Case& c : cases) {
    manager.SetVolume(AudioManager::AudioChannel::Sound, c.volume);
    EXPECT_EQ(Level("SoundVolume"), c.level) << c.volume;
  }
  EXPECT_EQ(Prefs().GetInt("SoundVolume"), 0);
}

TEST_F(AudioManagerTest, MusicGivesWayAndComesBack) {
  manager.SetVolume(AudioManager::AudioChannel::Music, 50);
  manager.FadeOutMusic(1.5f);
  Run(0.5);
  EXPECT_LT(Level("MusicVolume"), -15);
  Run(0.8);
  EXPECT_EQ(Level("MusicVolume"), -36);
  Run(2.6);
  EXPECT_EQ(Level("MusicVolume"), -10);
  manager.FadeOutMusic(1.5f, 0.1f, false);
  Run(4);
  EXPECT_NEAR(Level("MusicVolume"), -19.98, 1e-3);
  manager.FadeInMusic(1.5f);
  Run(2);
  EXPECT_EQ(Level("MusicVolume"), -10);
}

TEST_F(AudioManagerTest, MusicStepsBackBehindAFight) {
  manager.GiveRoom(0.3f);
  Run(0.2);
  manager.GiveRoom(0.3f);
  Run(0.25);
  EXPECT_EQ(Level("MusicRoom"), -5);
  Run(1);
  EXPECT_LT(Level("MusicRoom"), -1);
  Run(1);
  EXPECT_EQ(Level("MusicRoom"), 0);
  EXPECT_EQ(Level("MusicVolume"), 0);  // the player's own volume
}

TEST_F(AudioManagerTest, EachVisitHearsAnotherPart) {
  std::set<double> begins;
  for (int visit = 0; visit < 9; visit++) {
    Ref<Source> music = manager.PlayNextPart("MenuMusic", 9);
    EXPECT_NEAR(std::remainder(music->from, music->sound->length() / 9), 0, 1e-3);
    begins.insert(std::round(music->from));
    world.Destroy(music->object);
  }
  EXPECT_EQ(begins.size(), 9u);
}

TEST_F(AudioManagerTest, TheMusicsIntrosFlowIntoTheirLoops) {
  struct Case {
    const char *intro, *loop;
  };
  for (Case c : {Case{"MenuMusic_Intro", "MenuMusic"},
                 {"battleThemeA_Intro", "battleThemeA_Loop"},
                 {"battleThemeB_Intro", "battleThemeB_Loop"}}) {
    Ref<Source> loop = manager.PlayIntroThenLoop(c.intro, c.loop);
    ASSERT_TRUE(loop);
    size_t seam = size_t(0.2 * 48000) + Assets().Now<Sound>("sounds/" + std::string(c.intro))->sampleCount();
    std::vector<float> heard = Audio().Mix(seam + 4800);
    auto jump = [&](size_t at) { return std::abs(heard[2 * at] - heard[2 * at - 2]); };
    float usual = 0;
    for (size_t i = seam + 10; i < seam + 4800; i++) usual = std::max(usual, jump(i));
    EXPECT_GT(usual, 0.001) << c.loop;
    for (size_t i = seam - 10; i < seam + 10; i++) EXPECT_LE(jump(i), usual) << c.loop;
    world.Destroy(world.Named("IntroAudioSource_" + std::string(c.intro)));
    world.Destroy(loop->object);
  }
}

TEST_F(AudioManagerTest, PreparedSoundsAreReadBeforeTheyAreHeard) {
  manager.Prepare({"LevelUp"});
  EXPECT_FALSE(Assets().Load<Sound>("sounds/LevelUp"));
  WaitForWorkers();
  Run(0.1);
  EXPECT_TRUE(Assets().Load<Sound>("sounds/LevelUp"));
  EXPECT_TRUE(manager.Play("LevelUp"));
}

TEST_F(AudioManagerTest, UnknownSoundsAreTold) {
  ExpectLog("[AudioManager] clip Nothing not found on audioData");
  EXPECT_FALSE(manager.Play("Nothing"));
  manager.PlayOneShot("Nothing");
  EXPECT_FALSE(manager.PlayIntroThenLoop("Nothing", "Nothing"));
  EXPECT_EQ(world.objectCount(), 0u);
}

TEST_F(AudioManagerTest, VoicesGoAWhileAfterTheirSound) {
  auto sound = std::make_shared<Sound>("click", std::vector<int16_t>(48000 * 2 * 3), 48000);  // 3 s
  Ref<Source> voice = manager.Play(Asset<Sound>::Of(sound));
  EXPECT_EQ(voice->object->name, "Audio: click");
  Run(4.4);
  EXPECT_TRUE(voice);
  Run(0.2);
  EXPECT_FALSE(voice);
}

TEST_F(AudioManagerTest, WhatFadesOutIsOverThen) {
  auto sound = std::make_shared<Sound>("theme", std::vector<int16_t>(48000 * 2 * 3), 48000);  // 3 s
  Ref<Source> music = manager.Play(Asset<Sound>::Of(sound));
  music->loop = true;
  manager.FadeOutAudioSource(music, 0.5f);
  Run(0.3);
  EXPECT_TRUE(music->Playing());
  EXPECT_LT(music->volume, 0.6f);
  Run(0.4);
  EXPECT_FALSE(music && music->Playing());
}
