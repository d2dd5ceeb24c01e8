#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "localworld/functions/Functions.h"

namespace {
Json CreationError(int code, const char* message) {
  return Json::Object({{"Error", Json::Object({{"Code", code}, {"Message", message}})}});
}
}  // namespace

/// Takes the trainer's name and look, once.
Json CreateCharacter(FunctionCall& call) {
  constexpr int unknown = 1, incorrectTutorialState = 2;
  std::string name = call.argument["Name"].AsText();
  if (call.player.ReadOnlyData("TutorialStep") != NameOf(TutorialStep::TRAINER_CUSTOMIZATION_AND_NAME))
    return CreationError(incorrectTutorialState, "the character exists already, or has no starter yet");
  if (Utf16Length(name) < 3 || Utf16Length(name) > 25) return CreationError(unknown, "the name needs 3 to 25 characters");
  LocalPlayer* namesake = call.backend.players.FindByName(name);
  if (namesake && namesake != &call.player) return CreationError(unknown, "the name is taken");
  call.player.displayName = name;
  call.player.SetReadOnlyData("Skin", call.argument["Skin"].Text());
  call.player.SetReadOnlyData("TutorialStep", std::string(NameOf(TutorialStep::BATTLE_ATTACK)));
  return Json::Object();
}
