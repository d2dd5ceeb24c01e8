#pragma once
#include "game/data/BotVisualsGenerator.h"
#include "game/figures/trainer/Character.h"

/// The look of a bot with this name.
Task<BotVisualsGenerator::Look> LookOfBot(std::string name, int fame);

/// Places trainers in rows. Each is dressed like a bot with its name.
class SampleTrainers : public Component {
 public:
  std::vector<std::string> names;
  std::vector<std::string> wears;  // a piece of clothing for each, which it wears besides the bot's own
  std::string state;               // the animation that they play; empty if they just stand
  int fame = 500;
  int columns = 8;
  float apart = 1, turn = 180, age = -1;  // with a negative age they are as old as the bots
  float hurry = 0;                        // seconds at the beginning for which they change their looks in every frame
  /// Lets all trainers play this animation.
  void Play(std::string what);

 protected:
  void OnCreate() override;

 private:
  Task<> Dress(Ref<Character> trainer, std::string name, std::string garment);
  Task<> Hurry(Ref<Character> trainer, size_t next);
  std::vector<Ref<Character>> m_trainers;
  COMPONENT(SampleTrainers, Component, FIELDS(names, wears, state, fame, columns, apart, turn, age, hurry) CALLS(Play))
};

/// Fills a list with the portraits of trainers with these names.
class SamplePortraits : public Component {
 public:
  std::vector<std::string> names;

 protected:
  void OnCreate() override;

 private:
  Task<> Fill();
  COMPONENT(SamplePortraits, Component, FIELDS(names))
};
