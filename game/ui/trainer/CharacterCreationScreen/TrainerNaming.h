#pragma once
#include "engine/base/Turns.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "game/contracts/IPlayerNames.h"
#include "game/contracts/ITrainerServices.h"
#include "game/data/UserData.h"
#include "game/ui/framework/screens/ScreenContracts.h"

/// Asks for a new trainer's name. Tells whether it is free, and stores it together with the look.
class TrainerNaming : public Component {
 public:
  /// Is called when the player has stopped typing.
  void Check(std::string name);
  void Save() { Create().Forget(); }
  Signal<> saved;

 protected:
  void OnCreate() override;

 private:
  Task<> Ask(std::string name);
  Task<> Create();
  void ShowAnswer(const Object* sign, const Object* fault = nullptr);

  Ref<InputField> field;
  Ref<Object> invitation;  // asks the player to type; is visible until there is an answer
  Ref<Object> correct, error, busy, tooShort, taken, unchecked;
  Ref<Button> next;
  std::string m_name;
  Latest m_asked;
  Ref<IPlayerNames> m_names;
  Ref<ICharacterDataService> m_characterDataService;
  Ref<IUserInteractionBlocking> m_userInteractionBlocking;
  COMPONENT(TrainerNaming, Component,
            FIELDS(saved, field, invitation, correct, error, busy, tooShort, taken, unchecked, next)
                INJECTED(m_names, m_characterDataService, m_userInteractionBlocking) CALLS(Check, Save))
};
