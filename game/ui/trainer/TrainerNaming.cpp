#include "game/ui/trainer/TrainerNaming.h"

#include "engine/base/Text.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/layer/Toasts.h"

namespace {
struct CharacterToCreate {
  std::string Name;
  ::Skin Skin;
  DESCRIBE(CharacterToCreate, Nothing, FIELDS(Name, Skin))
};
struct CreationProblem {
  int Code = 0;
  std::string Message;
  DESCRIBE(CreationProblem, Nothing, FIELDS(Code, Message))
};
struct CreationResult {
  std::optional<CreationProblem> Error;
  DESCRIBE(CreationResult, Nothing, FIELDS(Error))
};
}  // namespace

void TrainerNaming::ShowAnswer(const Object* sign, const Object* fault) {
  for (const Ref<Object>& each : {correct, error, busy}) each->SetActive(each.Get() == sign);
  for (const Ref<Object>& each : {tooShort, taken}) each->SetActive(each.Get() == fault);
  next->SetInteractable(sign == correct.Get());
}

Task<> TrainerNaming::Ask(std::string name) {
  constexpr size_t shortest = 3;
  ShowAnswer(nullptr);
  Latest::Ticket mine = m_asked.Begin();
  Wait pause = RealSeconds(0.6);
  co_await pause;
  if (!mine || name.empty()) co_return;
  if (ToUtf16(name).size() < shortest) co_return ShowAnswer(error.Get(), tooShort.Get());
  ShowAnswer(busy.Get());
  Task<bool> asking = m_names->IsFree(name);
  bool isFree = co_await asking;
  if (!mine) co_return;
  m_name = name;
  isFree ? ShowAnswer(correct.Get()) : ShowAnswer(error.Get(), taken.Get());
}

Task<> TrainerNaming::Create() {
  CharacterToCreate wanted{m_name, trainer->Skin()};
  ShowAnswer(busy.Get());
  CreationResult created;
  if (m_onlineService) try {
      Task<CreationResult> creating = m_onlineService->ExecuteFunction<CreationResult>("CreateCharacter", wanted);
      created = co_await creating;
    } catch (const std::exception&) {
      UISystem::ShowToast(GetLocalizedValue("service_failed"));
      co_return ShowAnswer(correct.Get());
    }
  constexpr int existsAlready = 2;  // the answer to an earlier attempt was lost
  if (created.Error && created.Error->Code != existsAlready) co_return ShowAnswer(error.Get(), taken.Get());
  ShowAnswer(correct.Get());
  m_userData->SetDisplayName(wanted.Name);
  m_userData->CharacterConfig.Skin = wanted.Skin;
  m_userData->OnUpdatePlayerData();
  saved();
}
