#include "game/ui/trainer/CharacterCreationScreen/TrainerNaming.h"

#include "engine/base/Text.h"
#include "engine/base/Waits.h"
#include "game/base/AudioManager.h"
#include "game/base/StringValidator.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/trainer/dressing/TrainerPanel.h"

namespace {
/// Keeps letters, digits and single blanks between them. A blank at the end stays, too, as the player may go on typing.
std::string Clean(const std::string& written) {
  std::string name;
  for (char letter : StringValidator::RemoveEmojisAndInvalidCharacters(written))
    if (letter != ' ' || (!name.empty() && name.back() != ' ')) name += letter;
  return name;
}
}  // namespace

void TrainerNaming::OnCreate() {
  ShowAnswer(nullptr);
  field->ended.Connect(this, [](const std::string&) { AudioManager::Instance().PlayOneShot("ButtonClick"); });
}

void TrainerNaming::ShowAnswer(const Object* sign, const Object* fault) {
  for (const Ref<Object>& each : {correct, error, busy}) each->SetActive(each.Get() == sign);
  invitation->SetActive(!sign);
  for (const Ref<Object>& each : {tooShort, taken, unchecked}) each->SetActive(each.Get() == fault);
  next->SetInteractable(sign == correct.Get());
}

void TrainerNaming::Check(std::string name) {
  std::string clean = Clean(name);
  if (clean != name) field->Show(clean);
  Ask(std::string(Trim(clean))).Forget();
}

Task<> TrainerNaming::Ask(std::string name) {
  constexpr size_t shortest = 2;
  ShowAnswer(nullptr);
  Latest::Ticket mine = m_asked.Begin();
  co_await RealSeconds(0.6);
  if (!mine || name.empty()) co_return;
  if (Utf16Length(name) < shortest) co_return ShowAnswer(error.Get(), tooShort.Get());
  std::optional<bool> isFree;
  while (!isFree) {
    ShowAnswer(busy.Get());
    isFree = co_await m_names->IsFree(name);
    if (!mine) co_return;
    if (isFree) break;
    ShowAnswer(error.Get(), unchecked.Get());
    co_await RealSeconds(3);
    if (!mine) co_return;
  }
  m_name = name;
  *isFree ? ShowAnswer(correct.Get()) : ShowAnswer(error.Get(), taken.Get());
}

Task<> TrainerNaming::Create() {
  WornLook look = object->Get<TrainerPanel>()->look();
  CharacterConfig config;
  config.Skin = look.Skin;
  OutfitConfig& outfits = look.Skin.gender == Gender::FEMALE ? config.FemaleOutfitConfig : config.MaleOutfitConfig;
  for (int slot = 0; slot < OutfitConfig::MAX_OUTFITS; slot++) outfits.SetOutfit(slot, std::make_shared<Outfit>(look.Outfit));
  ShowAnswer(busy.Get());
  Task<> saving = m_characterDataService->SaveTrainerInitialConfig(config, m_name);
  co_await m_userInteractionBlocking->BlockUserInteractionWhile(key(), saving, [](std::exception_ptr) {});
  try {
    co_await saving;
  } catch (const ::Ended&) {
    throw;
  } catch (const CharacterCreationException&) {
    UISystem::ShowToast(GetLocalizedValue("character_creation_error"));
    co_return Ask(m_name).Forget();  // otherwise the screen would still say that the name is free
  } catch (const std::exception&) {
    ShowAnswer(correct.Get());
    co_return UISystem::ShowToast(GetLocalizedValue("service_failed"));
  }
  ShowAnswer(correct.Get());
  saved();
}
