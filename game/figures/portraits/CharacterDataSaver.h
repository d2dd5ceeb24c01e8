#pragma once
#include "game/base/Injector.h"
#include "game/contracts/IProfilePictures.h"
#include "game/data/UserData.h"

/// Gives other players a new picture whenever the player's look has changed. What didn't arrive is repeated in the next menu.
class CharacterDataSaver : public Owner {
 public:
  Signal<Asset<Sprite>> OnProfilePictureChangedEvent;

  CharacterDataSaver();
  /// Fails when no picture can be made.
  Task<> UpdateProfilePicture();
  /// Whether others see an older look, or none.
  bool IsProfilePictureUpdatePending() const;

 private:
  void UpdateIfPending();
  /// The player, and how it looks.
  std::string Look() const;

  bool m_isUpdating = false;
  Ref<UserData> m_userData;
  Ref<ITrainerPortraits> characterHeadshotHelper;
  Ref<IProfilePictureService> profilePictureService;
  DESCRIBE(CharacterDataSaver, Nothing, INJECTED(m_userData, characterHeadshotHelper, profilePictureService))
};
