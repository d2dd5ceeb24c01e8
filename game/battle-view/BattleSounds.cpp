#include "game/battle-view/BattleSounds.h"

#include "engine/base/Random.h"
#include "game/base/AudioManager.h"

Ref<Source> PlayBattleSound(std::string_view name, bool isOpponents) {
  if (name.empty()) return {};
  static std::vector<std::pair<std::string, Ref<Source>>> playing;
  std::erase_if(playing, [](auto& sound) { return !sound.second || !sound.second->Playing(); });
  if (std::ranges::count(playing, name, [](auto& sound) { return std::string_view(sound.first); }) >= 2) return {};
  Ref<Source> voice = AudioManager::Instance().Play(name, nullptr, isOpponents ? 0.7f : 1, Random().Float(0.965f, 1.035f));
  if (voice) playing.emplace_back(name, voice);
  return voice;
}
