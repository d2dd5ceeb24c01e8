#include "game/figures/portraits/PlayerPicture.h"

void PlayerPicture::OnCreate() {
  m_profilePictureService->OnPictureChangedEvent.Connect(this, [this](const std::string& playerId) {
    if (playerId == m_playerId) Load(playerId).Forget();
  });
}

void PlayerPicture::Show(const std::string& playerId) {
  if (std::exchange(m_playerId, playerId) == playerId) return;
  object->Get<Image>()->SetSprite(m_profilePictureService->GetDefaultPicture());
  Load(playerId).Forget();
}

Task<> PlayerPicture::Load(std::string playerId) {
  Asset<Sprite> picture = co_await m_profilePictureService->GetProfilePictureSprite(playerId);
  if (playerId == m_playerId) object->Get<Image>()->SetSprite(std::move(picture));
}
