#include "game/base/DataKeys.h"
#include "game/records/shop/TrainerOrders.h"
#include "localworld/functions/Functions.h"
#include "localworld/lessons/Lessons.h"

namespace {
Json Refuse(CharacterErrorCode code, const char* message) {
  return WriteJson(CharacterCreationResult{CharacterError{code, message}});
}
}  // namespace

/// Stores the trainer's name and look, and gives it plain clothes. If the answer was lost, the client can ask again until the
/// first battle, also for another name.
Json CreateCharacter(FunctionCall& call) {
  CharacterCreationRequest wanted;
  ReadJson(call.argument, wanted).ThrowIfAny();
  bool isNew = AsksFor(call.player, Deed::Trainer);
  if (!isNew && call.player.ReadOnlyData(TUTORIAL_STEP_KEY) != NameOf(TutorialStep::BATTLE_ATTACK))
    return Refuse(CharacterErrorCode::IncorrectTutorialState, "the character exists already, or has no starter yet");
  if (!call.backend.players.MayBeCalled(call.player, wanted.Name))
    return Refuse(CharacterErrorCode::Unknown, "the name can't be had");
  if (!call.backend.title.trainers.CanBe(wanted.Skin)) return Refuse(CharacterErrorCode::Unknown, "nobody can look like that");
  call.player.displayName = wanted.Name;
  call.player.SetReadOnlyData(TRAINER_SKIN_DATA_KEY, call.argument["Skin"].Text());
  GrantPlainClothes(call.backend, call.player);
  if (isNew) ApplyDeed(call.backend, call.player, Deed::Trainer);
  return WriteJson(CharacterCreationResult(), {.leaveNullsOut = true});
}
