#include "game/tutorial/states/FirstMinutes.h"

#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "engine/device/Prefs.h"
#include "game/base/GameEvents.h"
#include "game/data/GameDataManager.h"
#include "game/tutorial/StarterSelectionScreen/UIStarterSelectionScreen.h"
#include "game/tutorial/TutorialManager.h"
#include "game/ui/trainer/CharacterCreationScreen/TrainerNaming.h"

Routine Welcome::Play() {
  m_analytics->Record("firstInteraction", Json::Object());
  return GuideLine::Play();
}

Routine StarterSelection::Play() {
  m_model->isChosen = false;
  Ref<IScreen> screen = co_await GoTo("/StarterSelectionScreen");
  co_await Next(dynamic_cast<UIStarterSelectionScreen&>(*screen).chosen);
  m_model->isChosen = true;
  ContinueToNextStep();
}

Routine StarterConfirmation::Play() {
  std::string race = m_model->races.at(size_t(m_model->SelectedStarter));
  text = "Tutorial1_ConfirmStarter_" + race;
  guide().AcceptButtonClickedEvent.Disconnect(this);
  guide().CancelButtonClickedEvent.Disconnect(this);
  guide().AcceptButtonClickedEvent.Connect(this, [this, race] {
    Prefs().Set("StarterMonsterRaceId", ParseNumber<int>(race).value_or(0));
    AcceptProposal();
  });
  guide().CancelButtonClickedEvent.Connect(this, [this] { CancelProposal(); });
  co_await GoTo("/TutorialWelcomeScreen");
  co_await Say("", true);
  co_await Until([] { return false; });
}

Routine GoodChoice::Play() {
  m_analytics->Record("tutorialStart", Json::Object({{"tutorialId", "Tutorial"}}));
  Task<Ref<IScreen>> going = GoTo("/TutorialWelcomeScreen");
  Task<bool> asking = m_gifts->TakeStarter(m_model->SelectedStarter);
  Ref<IScreen> screen = co_await going;
  Ref<Object> waiting = screen->GetGameObjectReference("LoadingEffect");
  waiting->SetActive(!asking.Done());
  bool isThere = co_await asking;
  waiting->SetActive(false);
  if (!isThere) {  // the next start of the game asks again which monster it shall be
    GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, NetErrorCode::ONLINESERVICE_LOGIC_ERROR);
    co_return;
  }
  co_await SayAndWait(StarterName());
  object->Get<TutorialManager>()->AdvanceToNextTutorial();
}

/// If the player hasn't found the field for the name after a while, a hand shows it.
Routine TrainerAndNameSelection::AskForName(Ref<InputField> field) {
  co_await RealSeconds(12);
  if (!field->text().empty() || field->HasFocus()) co_return;
  Spotlight hint(utils(), field->object, Spotlight::Gesture::Tap, Spotlight::Around::Free);
  co_await Until([field] { return field->HasFocus() || !field->text().empty(); });
}

/// Covers the screen while the room is being loaded, so that the menu's bars don't show for a moment.
Task<Ref<IScreen>> TrainerAndNameSelection::EnterRoom() {
  struct Cover {
    Ref<Object> object;
    explicit Cover(Ref<Object> cover) : object(cover) { object->SetActive(true); }
    ~Cover() {
      if (object) object->SetActive(false);
    }
  } cover(m_screenManager->RootScreen()->GetGameObjectReference("TutorialWellcomeScreenCover"));
  Ref<IScreen> room = co_await GoTo("/CharacterCreationScreen");
  co_return room;
}

Routine TrainerAndNameSelection::Play() {
  Ref<IScreen> screen = co_await EnterRoom();
  Object& room = *dynamic_cast<Screen&>(*screen).object;
  AskForName(room.Below<InputField>()).Forget();
  co_await Next(room.Get<TrainerNaming>()->saved);
  ContinueToNextStep();
}

Routine LetsBattle::Play() {
  Ref<IScreen> screen = co_await m_lobby->OpenTutorialMatchmakingScreen();
  co_await SayAndWait(StarterName());
  Ref<Object> battle = screen->GetGameObjectReference("BattleButton");
  battle->SetActive(true);
  co_await Next(battle->Get<Button>()->click);
  battle->SetActive(false);
  screen->GetGameObjectReference("LoadingEffect")->SetActive(true);
  ContinueToNextStep();
}
