#pragma once
// What the tests of this folder share: a class of net objects, a message, and a world with a server in it.
#include "engine/base/Number.h"
#include "engine/net/NetClasses.h"
#include "engine/net/NetManager.h"
#include "engine/objects/TemplateData.h"

/// Writes down what happens to it.
class Hero : public NetObject {
 public:
  static inline std::string story;
  static void Say(const std::string& word) { story += word + " "; }

  Synced<int> health{10};
  Synced<std::string> title;
  void Heal(int amount) { health = SaturateAdd(health.Get(), amount); }
  void Show(std::string text, float size) { Say(text + std::to_string(ToInt(size))); }
  void Whisper(std::string text) { Say("psst:" + text); }

 protected:
  void OnCreate() override {
    health.changed.Connect(this, [this] { Say("health=" + std::to_string(health)); });
    Say("create(" + title.Get() + ")");
  }
  void OnClientStart() override { Say("start"); }
  void OnLocalStart() override { Say("local"); }
  void OnNetStop() override { Say("stop"); }
  COMPONENT(Hero, NetObject, SYNCED(health, title) COMMANDS(Heal) CALLS_TO_ALL(Show) CALLS_TO_ONE(Whisper))
};

struct Chat {
  int number = 0;
  std::string text = {};
  DESCRIBE(Chat, Nothing, FIELDS(number, text))
};

inline Template HeroTemplate() {
  RegisterNetObjects<Hero>();
  RegisterNetMessages<Chat>();
  static const Template hero = ReadTemplate("Hero Hero\n", "Prefabs/Hero");
  return hero;
}
