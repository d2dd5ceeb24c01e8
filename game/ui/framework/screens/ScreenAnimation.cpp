#include "game/ui/framework/screens/ScreenAnimation.h"

#include "engine/base/Log.h"
#include "game/base/AudioManager.h"
#include "game/base/LoadingScreenManager.h"

void ScreenAnimation::OnCreate() {
  m_animator = object->Get<Animator>();
  m_animator->SetEnabled(false);
}

bool ScreenAnimation::HasAnimation(std::string_view animationName) const {
  return m_animator && m_animator->HasState(animationName);
}

Task<> ScreenAnimation::PlayAnimation(std::string animationName) {
  if (!HasAnimation(animationName)) {
    LogWarning("The animation ({}) doesn't exists in screen ({})", animationName, object->name);
    co_return;
  }
  Latest::Ticket mine = m_plays.Begin();
  m_animator->SetEnabled(true);
  Task<> played = m_animator->PlayToEnd(animationName);
  m_animator->Step(0);  // shows the animation's first pose in this frame already
  constexpr float toItsEnd = 100;
  const std::string& sound = animationName == "Show" ? showSound : hideSound;
  if (LoadingScreenManager::IsShown())
    m_animator->Step(toItsEnd);  // nobody can see the animation, so it jumps to its end
  else if (!sound.empty())
    AudioManager::Instance().PlayOneShot(sound);
  co_await played;
  if (mine) m_animator->SetEnabled(false);
}
