#pragma once
#include "engine/audio/Source.h"
#include "engine/ui/Image.h"
#include "game/contracts/IMatchmakingService.h"
#include "game/data/UserData.h"

/// The root of the menu's scene: its music, its background, and the end of the loading screen once the player's data is there.
class UIClientOffline : public Component {
 protected:
  void OnCreate() override;
  void OnStart() override;

 private:
  void OnUserDataChanged();

  Ref<Image> backgroundImage;
  Ref<Source> menuMusicAudioSource;
  Ref<UserData> m_userData;
  Ref<IMatchmakingService> m_matchmakingService;
  COMPONENT(UIClientOffline, Component, FIELDS(backgroundImage) INJECTED(m_userData, m_matchmakingService))
};
