#include "game/ui/menu/UIClientOffline.h"

#include "game/base/AudioManager.h"
#include "game/base/LoadingScreenManager.h"
#include "game/data/MainMenuManager.h"
#include "game/ui/framework/layer/Toasts.h"

void UIClientOffline::OnCreate() {
  MainMenuManager::OnAllPlayerDataRetrievedEvent.Connect(this, [this] { OnUserDataChanged(); });
  m_userData->OnUserdDataChangedEvent.Connect(this, [this] { OnUserDataChanged(); });
  m_matchmakingService->OnMatchmakeStateChangeEvent.Connect(
      this, [this](bool success, std::optional<ClientMatchmakeResponse> response) {
        static constexpr float fadeSeconds = 2;
        if (success && response && !response->EnemiesPlayerInfo.empty())
          AudioManager::Instance().FadeOutAudioSource(menuMusicAudioSource, fadeSeconds);
      });
}

void UIClientOffline::OnStart() {
  menuMusicAudioSource = AudioManager::Instance().PlayLoop("MenuMusic", object);
  UISystem::Init().Forget();
}

void UIClientOffline::OnUserDataChanged() {
  if (!MainMenuManager::DataRetrieved) return;
  if (const Asset<Sprite>& background = MainMenuManager::Instance().BackgroundImage()) backgroundImage->SetSprite(background);
  LoadingScreenManager::Instance().Hide();
}
