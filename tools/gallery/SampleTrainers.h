#pragma once
#include "game/data/BotVisualsGenerator.h"
#include "game/figures/trainer/Character.h"

/// As a bot of that name looks.
Task<BotVisualsGenerator::Look> LookOfBot(std::string name, int fame);

/// Stands trainers in rows, each dressed as a bot of that name is.
class SampleTrainers : public Component {
 public:
  std::vector<std::string> names;
  std::vector<std::string> wears;  // a garment for each, over what the bot has on
  std::string state;               // that they play; none: at ease
  int fame = 500;
  int columns = 8;
  float apart = 1, turn = 180, age = -1;  // below 0: as grown up as the bot is
  float hurry = 0;                        // seconds for which they change their minds in every frame first
  /// All do that.
  void Play(std::string what);

 protected:
  void OnCreate() override;

 private:
  Task<> Dress(Ref<Character> trainer, std::string name, std::string garment);
  Task<> Hurry(Ref<Character> trainer, size_t next);
  std::vector<Ref<Character>> m_trainers;
  COMPONENT(SampleTrainers, Component, FIELDS(names, wears, state, fame, columns, apart, turn, age, hurry) CALLS(Play))
};

/// Fills a list with the portraits of those trainers.
class SamplePortraits : public Component {
 public:
  std::vector<std::string> names;

 protected:
  void OnCreate() override;

 private:
  Task<> Fill();
  COMPONENT(SamplePortraits, Component, FIELDS(names))
};
