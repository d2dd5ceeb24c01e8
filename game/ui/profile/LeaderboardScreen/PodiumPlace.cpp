#include "game/ui/profile/LeaderboardScreen/PodiumPlace.h"

#include "engine/animation/Tween.h"
#include "engine/base/Waits.h"
#include "game/base/AudioManager.h"
#include "game/ui/profile/LeaderboardScreen/UILeaderboardPopUp.h"

void PodiumPlace::Show(std::optional<LeaderboardEntry> player) {
  object->SetActive(player.has_value());
  if (!player) return;
  place->SetText(std::to_string(player->Position + 1));
  step->SetSprite(steps[std::min(size_t(player->Position), steps.size() - 1)]);
  nameLabel->SetPlain(player->DisplayName);
  fame->SetText(FormatNumber(player->StatValue, "#,0", ' '));
  m_playerId = player->PlayerId;
  if (std::exchange(m_dressedAs, m_playerId) != m_playerId) Dress(m_newest.Begin(), m_playerId).Forget();
}

Task<> PodiumPlace::Dress(Latest::Ticket newest, std::string playerId) {
  picture->SetEnabled(false);
  stranger->SetActive(true);
  std::optional<UIPlayerProfileData> profile = co_await m_profiles->RetrievePlayerProfile(playerId);
  if (!newest) co_return;
  if (!profile) co_return m_dressedAs.clear();
  co_await trainer->Initialize(profile->skin, profile->outfit);
  co_await Seconds(after);
  if (!newest) co_return;
  bool isSeen = object->Above<UILeaderboardPopUp>()->object->Get<Canvas>()->enabled();
  if (isSeen) m_audio->PlayOneShot("ChestBounce");
  picture->SetEnabled(true);
  picture->Fit();
  stranger->SetActive(false);
  constexpr float seconds = 0.3f;
  Ref<Object> shown = picture->object;
  Tween(*this, 0.7f, 1, seconds, [=](float size) { shown->transform.SetLocalScale({1, size, 1}); }).SetEase(Ease::OutBack);
  trainer->PlayAnimation(rest);
  co_await Seconds(seconds);
  trainer->PlayAnimation("Win");
  co_await Seconds(2.4);
  trainer->PlayAnimation(rest);
}

void PodiumPlace::OnClick() {
  if (!m_playerId.empty()) object->Above<UILeaderboardPopUp>()->OnPlayerEntryCellClick(m_playerId);
}
