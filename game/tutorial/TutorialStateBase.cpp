#include "game/tutorial/TutorialStateBase.h"

#include "engine/objects/World.h"
#include "engine/ui/controls/Button.h"
#include "game/data/LocalizationManager.h"
#include "game/tutorial/TutorialManager.h"

namespace {
constexpr std::array switches = {"Done", "Accept", "Cancel", "Battle", "Menu"};
}

void TutorialStateBase::OnEnter(Animator& animator) {
  for (const char* name : switches) animator.Set(name, 0);
  m_animator = &animator;
  TutorialManager& tutorial = *object->Get<TutorialManager>();
  tutorial.injector().Inject(*this);
  if (!targetSceneName.empty() && targetSceneName != tutorial.SceneName()) return tutorial.ChangeScene(targetSceneName);
  Play().Forget();
}

void TutorialStateBase::OnExit(Animator& animator) {
  m_animator = nullptr;
  StopRoutines();
  for (const char* name : switches) animator.Set(name, 0);
  guide().Hide();
}

void TutorialStateBase::Set(const char* name) {
  if (m_animator) m_animator->Set(name, 1);
}

Routine TutorialStateBase::Say(std::string name, bool hasAnswers, bool waitsForTouch) {
  CharacterManager::Line line{
      GetLocalizedValueFormat(text, name), mood, guideAtRight, textHeight, mostWidth, hasAnswers, waitsForTouch};
  co_await guide().DisplayMessage(std::move(line));
}

Routine TutorialStateBase::SayAndWait(std::string name) {
  co_await Say(std::move(name), false, true);
  co_await Next(guide().touched);
}

Routine TutorialStateBase::WaitUntilPlayerClicksButton(Ref<Object> element, std::string name) {
  std::optional<Spotlight> dark(std::in_place, utils(), nullptr);
  if (!text.empty()) co_await Say(std::move(name));
  co_await Until([element] { return element && element->IsActive(); });
  co_await Milliseconds(150);  // it may still be moving
  dark.reset();
  Spotlight light(utils(), element);
  Button& button = *element->Below<Button>();
  co_await Next(button.click);
  if (!text.empty()) guide().Hide();
}
