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
  Task<> said = guide().DisplayMessage(std::move(line));
  co_await said;
}

Routine TutorialStateBase::SayAndWait(std::string name) {
  Routine said = Say(std::move(name), false, true);
  co_await said;
  auto touched = Next(guide().touched);
  co_await touched;
}

Routine TutorialStateBase::WaitUntilPlayerClicksButton(Ref<Object> element, std::string name) {
  std::optional<Spotlight> dark(std::in_place, utils(), nullptr);
  if (!text.empty()) {
    Routine said = Say(std::move(name));
    co_await said;
  }
  Wait there = Until([element] { return element && element->IsActive(); });
  co_await there;
  Wait moment = Milliseconds(150);  // it may still be on the move
  co_await moment;
  dark.reset();
  Spotlight light(utils(), element);
  Button& button = *element->Below<Button>();
  auto clicked = Next(button.click);
  co_await clicked;
  if (!text.empty()) guide().Hide();
}
