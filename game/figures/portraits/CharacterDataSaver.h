#pragma once
#include "game/base/Injector.h"
#include "game/contracts/IProfilePictures.h"
#include "game/data/UserData.h"

/// Uploads a new picture of the player whenever the look has changed, for other players to see. If that fails, it is tried again
/// in the next menu.
class CharacterDataSaver : public Owner {
 public:
  Signal<Asset<Sprite>> OnProfilePictureChangedEvent;

  CharacterDataSaver();
  /// Makes and uploads a new picture. Does nothing if none can be made.
  Task<> UpdateProfilePicture();
  /// Whether other players still see an older picture, or none.
  bool IsProfilePictureUpdatePending() const;

 private:
  void UpdateIfPending();
  /// Identifies the player and the present look.
  std::string Look() const;

  bool m_isUpdating = false;
  Ref<UserData> m_userData;
  Ref<ITrainerPortraits> characterHeadshotHelper;
  Ref<IProfilePictureService> profilePictureService;
  DESCRIBE(CharacterDataSaver, Nothing, INJECTED(m_userData, characterHeadshotHelper, profilePictureService))
};
