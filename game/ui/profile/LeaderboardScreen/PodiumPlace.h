#pragma once
#include "engine/base/Turns.h"
#include "engine/ui/CameraImage.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/base/AudioManager.h"
#include "game/figures/trainer/Character.h"
#include "game/ui/profile/LeaderboardScreen/Rankings.h"
#include "game/ui/profile/PlayerProfileScreen/PlayerProfileController.h"

/// One of the three who stand on the podium. A shadow stands there until the trainer is dressed.
class PodiumPlace : public Component {
 public:
  /// None: nobody has that place.
  void Show(std::optional<LeaderboardEntry> player);
  /// Dresses the next trainer anew, even if it is the same one.
  void Forget() { m_dressedAs.clear(); }
  void OnClick();

 private:
  Task<> Dress(Latest::Ticket newest, std::string playerId);

  std::string m_playerId;
  std::string m_dressedAs;  // or is being dressed as; empty after a failure, so that the next Show() tries again
  Latest m_newest;
  Ref<Label> place, nameLabel, fame;
  Ref<Image> step;
  std::vector<Asset<Sprite>> steps;  // of the first places, the last for all others
  Ref<CameraImage> picture;
  Ref<Object> stranger;
  Ref<Character> trainer;
  std::string rest = "Idle";  // how the trainer stands after the cheers
  float after = 0;            // seconds, so that the first comes last
  Ref<PlayerProfileController> m_profiles;
  Ref<AudioManager> m_audio;
  COMPONENT(PodiumPlace, Component,
            FIELDS(place, nameLabel, fame, step, steps, picture, stranger, trainer, rest, after) INJECTED(m_profiles, m_audio)
                CALLS(OnClick))
};
