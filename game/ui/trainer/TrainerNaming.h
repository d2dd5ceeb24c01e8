#pragma once
#include "game/contracts/IOnlineService.h"
#include "game/contracts/IPlayerNames.h"
#include "game/ui/trainer/SampleDressing.h"

/// Where a new trainer gets a name: says whether it can be had, and takes it with the look.
class TrainerNaming : public Component {
 public:
  /// Asked when the player has stopped writing.
  void Check(std::string name) { Ask(std::move(name)).Forget(); }
  void Save() { Create().Forget(); }
  Signal<> saved;

 protected:
  void OnCreate() override { ShowAnswer(nullptr); }

 private:
  Task<> Ask(std::string name);
  Task<> Create();
  void ShowAnswer(const Object* sign, const Object* fault = nullptr);

  Ref<Object> correct, error, busy, tooShort, taken;
  Ref<Button> next;
  Ref<Character> trainer;
  std::string m_name;
  Latest m_asked;
  Ref<UserData> m_userData;
  Ref<IPlayerNames> m_names;
  Ref<IOnlineService> m_onlineService;
  COMPONENT(TrainerNaming, Component,
            FIELDS(saved, correct, error, busy, tooShort, taken, next, trainer) INJECTED(m_userData, m_names, m_onlineService)
                CALLS(Check, Save))
};
