#pragma once
#include "engine/ui/Image.h"
#include "game/base/Injector.h"
#include "game/contracts/IProfilePictures.h"

/// Shows a player's picture in the Image beside it.
class PlayerPicture : public Component {
 public:
  /// Shows the default picture until the player's own one has come.
  void Show(const std::string& playerId);

 protected:
  void OnCreate() override;

 private:
  Task<> Load(std::string playerId);
  std::string m_playerId;
  Ref<IProfilePictureService> m_profilePictureService;
  COMPONENT(PlayerPicture, Component, INJECTED(m_profilePictureService))
};
