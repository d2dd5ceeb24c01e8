#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "localworld/functions/Functions.h"
#include "localworld/lessons/Lessons.h"

namespace {
Json CreationError(int code, const char* message) {
  return Json::Object({{"Error", Json::Object({{"Code", code}, {"Message", message}})}});
}
}  // namespace

/// Takes the trainer's name and look, once. Asked again after a lost answer, it says the same.
Json CreateCharacter(FunctionCall& call) {
  constexpr int unknown = 1, incorrectTutorialState = 2;
  std::string name = call.argument["Name"].AsText(), skin = call.argument["Skin"].Text();
  if (call.player.displayName == name && call.player.ReadOnlyData("Skin") == skin) return Json::Object();
  if (!AsksFor(call.player, Deed::Trainer))
    return CreationError(incorrectTutorialState, "the character exists already, or has no starter yet");
  if (Utf16Length(name) < 3 || Utf16Length(name) > 25) return CreationError(unknown, "the name needs 3 to 25 characters");
  LocalPlayer* namesake = call.backend.players.FindByName(name);
  if (namesake && namesake != &call.player) return CreationError(unknown, "the name is taken");
  call.player.displayName = name;
  call.player.SetReadOnlyData("Skin", skin);
  TakeDeed(call.backend, call.player, Deed::Trainer);
  return Json::Object();
}
