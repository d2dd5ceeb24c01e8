#include <cmath>
#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>

#include "engine/testing/Testing.h"
#include "tools/sounds/Book.h"
#include "tools/sounds/Hearing.h"
#include "tools/sounds/Studio.h"

namespace {
std::string TextOf(const std::string& path) {
  std::stringstream text;
  text << std::ifstream(path).rdbuf();
  return text.str();
}

Book Scores() {
  Book book;
  for (const char* name : {"all.voices", "effects.score", "creatures.score", "moments.score", "rewards.score", "battle.score",
                           "interface.score", "screens.score"})
    book.Read(TextOf(std::string("content/sounds/") + name), name);
  return book;
}

TEST(SoundsTest, RowsOfATable) {
  Book book;
  book.Read(R"(
table Races  step=0.5
  Cat  note=e5
  Ox  note=c3 step=2
voice *Throat  each=Races room=0
  layer  wave=saw
sound *Call  each=Races
  *Throat  notes="$note . $note" step=$step
)",
            "races");
  EXPECT_TRUE(book.mistakes.empty());
  ASSERT_EQ(book.voices.size(), 2u);
  ASSERT_EQ(book.pieces.size(), 2u);
  EXPECT_EQ(book.voices[1].name, "OxThroat");
  EXPECT_EQ(book.pieces[1].name, "OxCall");
  EXPECT_EQ(book.pieces[1].tracks[0].voice, "OxThroat");
  EXPECT_EQ(book.pieces[1].tracks[0].notes, "c3 . c3");
  EXPECT_EQ(book.pieces[0].tracks[0].step, 0.5f);
  EXPECT_EQ(book.pieces[1].tracks[0].step, 2);

  book.Read("table One\n  Cat\nsound A  each=Two\nsound *B  each=One level=$loud", "wrong");
  ASSERT_GE(book.mistakes.size(), 2u);
  EXPECT_EQ(book.mistakes[0], "wrong:3: no table Two above it");
  EXPECT_EQ(book.mistakes[1], "wrong:4: Cat has no loud");
}

/// What is heard for 50 ms: how high, by its passages through zero, and how loud.
std::pair<float, float> Heard(const Samples& samples, float time) {
  size_t first = size_t(time * frequency), count = frequency / 20, rises = 0;
  float power = 0;
  for (size_t i = first; i < first + count; i++) {
    rises += samples.left[i] <= 0 && samples.left[i + 1] > 0;
    power += samples.left[i] * samples.left[i];
  }
  return {float(rises) * 20, std::sqrt(power / float(count))};
}

TEST(SoundsTest, WhatLayersAndTracksCanDo) {
  struct Case {
    const char* layer;
    const char* track;
    float time, hertz;
    bool loud;
  };
  for (const Case& c : {Case{"sustain=1", "notes=a4", 0.5f, 440, true},
                        {"sustain=1", "notes=a4 slide=1..2", 0.94f, 860, true},
                        {"sustain=1", "notes=a4 slide=1..2..0.5", 0.48f, 870, true},
                        {"sustain=1 hertz=500", "notes=c5", 0.5f, 500, true},
                        {"sustain=1 hertz=500 follow=yes", "notes=c5", 0.5f, 1000, true},
                        {"sustain=1 hertz=300..900..300 sweep=1", "", 0.48f, 880, true},
                        {"sustain=1", "swell=1..0.01", 0.94f, 0, false},
                        {"sustain=1 late=0.5", "", 0.4f, 0, false},
                        {"sustain=1 late=0.5", "", 0.6f, 0, true},
                        {"sustain=1 tremble=1 beat=2", "", 0.225f, 0, false},
                        {"sustain=1 tremble=1 beat=2", "", 0.475f, 0, true},
                        {"wave=saw sustain=1 mouth=am", "", 0.02f, 0, true},
                        {"wave=saw sustain=1 mouth=am", "", 0.94f, 0, false}}) {
    Book book;
    book.Read(std::string("sound A\n  layer  ") + c.layer + " " + c.track, "a");
    ASSERT_TRUE(book.mistakes.empty()) << book.mistakes[0];
    const Piece& piece = book.pieces[0];
    const Track& track = piece.tracks[0];
    Note note = ReadNotes(piece, track)[0];
    auto [hertz, volume] = Heard(Play(piece.own[0], note.pitch, note.held, {track.slide, track.swell}), c.time);
    if (c.hertz > 0) {
      EXPECT_NEAR(hertz, c.hertz, 30) << c.layer << " " << c.track;
    }
    EXPECT_EQ(volume > 0.1f, c.loud) << c.layer << " " << c.track << " at " << c.time << ": " << volume;
  }
}

TEST(SoundsTest, EverySkillBuffAndCreatureHasItsSounds) {
  Book book = Scores();
  EXPECT_TRUE(book.mistakes.empty()) << book.mistakes[0];
  std::set<std::string> names;
  for (const Piece& piece : book.pieces) EXPECT_TRUE(names.insert(piece.name).second) << piece.name << " twice";

  std::string effects;
  for (const char* folder : {"content/effects/skills", "content/effects/buffs"})
    for (auto& file : std::filesystem::directory_iterator(folder)) effects += TextOf(file.path().string());
  std::regex reference("SfxRef=([*\\w]+)");
  std::sregex_iterator found(effects.begin(), effects.end(), reference), none;
  EXPECT_NE(found, none);
  for (; found != none; ++found) {
    std::string name = (*found)[1];
    for (const char* attribute : {"Fire", "Bug"})  // a star stands for any
      EXPECT_TRUE(names.contains(std::regex_replace(name, std::regex("\\*"), attribute))) << name;
  }

  std::istringstream monsters(TextOf("content/tables/monstersDefs.csv"));
  std::string line;
  std::getline(monsters, line);
  while (std::getline(monsters, line))
    for (const char* moment : {"Spawn", "Attack", "Hurt", "Faint"})
      EXPECT_TRUE(names.contains(line.substr(0, line.find(',')) + moment)) << line << " " << moment;
}

std::vector<std::string> Matches(const std::string& text, const char* pattern) {
  std::regex regex(pattern);
  std::vector<std::string> found;
  for (std::sregex_iterator match(text.begin(), text.end(), regex), none; match != none; ++match) found.push_back((*match)[1]);
  return found;
}

/// One that nothing plays was made for a moment that is silent.
TEST(SoundsTest, EveryMomentHasItsSound) {
  std::set<std::string> words;
  for (const char* folder : {"game", "content"})
    for (auto& file : std::filesystem::recursive_directory_iterator(folder))
      if (std::string kind = file.path().extension(); kind == ".cpp" || kind == ".h" || kind == ".template" || kind == ".scene")
        for (const std::string& word : Matches(TextOf(file.path().string()), "(?:[=(\"])(\\w+)")) words.insert(word);
  for (const char* file : {"moments", "rewards", "interface", "screens", "battle"})
    for (const std::string& name : Matches(TextOf("content/sounds/" + std::string(file) + ".score"), "\nsound (\\w+) "))
      EXPECT_TRUE(words.contains(name)) << name;
}

TEST(SoundsTest, TouchesAreAnsweredAtOnceAndSoftly) {
  Book book = Scores();
  Studio studio(book.voices);
  std::set<std::string> touches = {"ButtonClick", "TabClick",         "PopupOpen",        "PopupClose",
                                   "PageOpen",    "SelectUnselect",   "TakeOff",          "PutOnHard",
                                   "RollDice",    "SkillUnavailable", "NotEnoughGoldGems"};
  for (const Piece& piece : book.pieces) {
    if (!touches.erase(piece.name)) continue;
    Hearing heard = Hear(studio.Make(piece, nullptr));
    EXPECT_LT(heard.answer, 20) << piece.name;
    EXPECT_LT(heard.loudness, -21) << piece.name;
    EXPECT_LT(heard.shrill, 0.1f) << piece.name;
  }
  EXPECT_TRUE(touches.empty()) << *touches.begin();
}

TEST(SoundsTest, NoneVanishesOnAPhone) {
  Book book = Scores();
  Studio studio(book.voices);
  std::regex alike(".+(Cast|Melee|Insta|Shot|Beam|Explosion|Rain|Charge|Custom|Boon|Bane|Attack|Hurt|Faint)");
  for (const Piece& piece : book.pieces) {
    if (piece.bars > 0 || std::regex_match(piece.name, alike)) continue;  // Projectile and Spawn have the same voices
    Samples made = studio.Make(piece, nullptr);
    EXPECT_GT(Loudness(OnAPhone(made)) - Loudness(made), -7) << piece.name;
  }
}
}  // namespace
