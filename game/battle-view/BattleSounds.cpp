#include "game/battle-view/BattleSounds.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "game/base/AudioManager.h"

Ref<Source> PlayBattleSound(std::string_view name, bool isOpponents, float pitch) {
  if (name.empty()) return {};
  struct Heard {
    std::string name;
    Ref<Source> voice;
    double start;
  };
  static std::vector<Heard> heard;
  constexpr double moment = 0.06;  // seconds; two equal sounds that begin within this time would only be louder
  std::erase_if(heard, [](const Heard& sound) { return !sound.voice || !sound.voice->Playing(); });
  auto equal = [&](const Heard& sound) { return sound.name == name; };
  auto justNow = [&](const Heard& sound) { return equal(sound) && Time().real - sound.start < moment; };
  if (std::ranges::count_if(heard, equal) >= 2 || std::ranges::any_of(heard, justNow)) return {};
  pitch *= Random().Float(0.965f, 1.035f);
  Ref<Source> voice = AudioManager::Instance().Play(name, nullptr, isOpponents ? 0.7f : 1, pitch);
  if (!voice) return {};
  constexpr float heardSeconds = 0.35f;
  AudioManager::Instance().GiveRoom(heardSeconds);
  heard.emplace_back(std::string(name), voice, Time().real);
  return voice;
}
