#include "engine/base/Number.h"
#include "game/base/DataKeys.h"
#include "game/records/shop/PlayerActions.h"
#include "game/records/shop/TrainerOrders.h"
#include "localworld/functions/Functions.h"

namespace {
/// Hair and eyebrows stay the same, unless the gender changes.
Skin Changed(const LocalTrainers& trainers, Skin skin, const BodyChange& change) {
  if (skin.gender != change.Gender) {
    const Skin& plain = change.Gender == Gender::FEMALE ? trainers.defaults.Skin_Female : trainers.defaults.Skin_Male;
    skin.hairId = plain.hairId;
    skin.eyebrowsId = plain.eyebrowsId;
  }
  skin.gender = change.Gender;
  skin.skinColorIndex = change.SkinColorIndex;
  skin.eyesId = change.EyesId;
  skin.eyesColorIndex = change.EyesColorIndex;
  skin.mouthId = change.MouthId;
  return skin;
}

Json Refuse(ShopErrorCode code, const char* message) {
  return WriteJson(PurchaseBodyChangeResponse{ShopError{code, message}, "[]"});
}
}  // namespace

/// Changes the trainer's body. The first change is free. It also costs nothing if the trainer already has this body, as the
/// client may have missed an answer.
Json PurchaseBodyChange(FunctionCall& call) {
  constexpr int gemsPrice = 500;
  PurchaseBodyChangeRequest request;
  ReadJson(call.argument, request).ThrowIfAny();
  Skin before = SkinOf(call.player), skin = Changed(call.backend.title.trainers, before, request.BodyChange);
  if (!call.backend.title.trainers.CanBe(skin)) return Refuse(ShopErrorCode::ProductNotFound, "nobody can look like that");
  if (!(skin == before)) {
    int changes = ParseNumber<int>(call.player.ReadOnlyData(TOTAL_BODY_CHANGES_KEY)).value_or(0);
    int price = changes == 0 ? 0 : gemsPrice;
    if (!call.player.Charge(PlayfabKeys::CURRENCY_NAME_GEMS, price))
      return Refuse(ShopErrorCode::NotEnoughCurrency, "there are not enough gems");
    call.player.SetReadOnlyData(TOTAL_BODY_CHANGES_KEY, std::to_string(changes + 1));
    SetSkin(call.player, skin);
  }
  PlayerActionList actions{NewLook(skin), BalancesOf(call.player)};
  return WriteJson(PurchaseBodyChangeResponse{{}, SerializeActions(actions)}, {.leaveNullsOut = true});
}
