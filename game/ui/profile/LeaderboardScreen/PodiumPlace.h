#pragma once
#include "engine/base/Turns.h"
#include "engine/ui/CameraImage.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/base/AudioManager.h"
#include "game/figures/trainer/Character.h"
#include "game/ui/profile/LeaderboardScreen/Rankings.h"
#include "game/ui/profile/PlayerProfileScreen/PlayerProfileController.h"

/// One of the three trainers on the podium. Until the trainer has been loaded, there is only a shadow.
class PodiumPlace : public Component {
 public:
  /// Empty if nobody has this place.
  void Show(std::optional<LeaderboardEntry> player);
  /// Loads the trainer again at the next Show(), even if it is the same player.
  void Forget() { m_dressedAs.clear(); }
  void OnClick();

 private:
  Task<> Dress(Latest::Ticket newest, std::string playerId);

  std::string m_playerId;
  std::string m_dressedAs;  // the player whose trainer this is; empty after a failure, so that the next Show() tries again
  Latest m_newest;
  Ref<Label> place, nameLabel, fame;
  Ref<Image> step;
  std::vector<Asset<Sprite>> steps;  // for the first places; the last one is for all others
  Ref<CameraImage> picture;
  Ref<Object> stranger;
  Ref<Character> trainer;
  std::string rest = "Idle";  // the trainer's animation after the cheer
  float after = 0;            // seconds before the trainer appears, so that the winner is the last
  Ref<PlayerProfileController> m_profiles;
  Ref<AudioManager> m_audio;
  COMPONENT(PodiumPlace, Component,
            FIELDS(place, nameLabel, fame, step, steps, picture, stranger, trainer, rest, after) INJECTED(m_profiles, m_audio)
                CALLS(OnClick))
};
