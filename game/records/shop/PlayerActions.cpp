#include "game/records/shop/PlayerActions.h"

namespace {
constexpr const char* balancesType = "Dictionary`2";

const JsonChoices& ActionsSerializationSettings() {
  static const JsonTypes types = JsonTypes()
                                     .Add<PlayerAction>("PlayerAction")
                                     .Add<PlayerAction, PlayerUpdatedSkin>("PlayerUpdatedSkin")
                                     .Add<PlayerAction, ItemsGranted>("ItemsGranted")
                                     .Add<PlayerAction, VirtualCurrencyChanged>("VirtualCurrencyChanged")
                                     .Add<Item>("Item")
                                     .Add<Item, Garment>("Garment")
                                     .Add<Skin>("Skin");
  static const JsonChoices choices{.types = &types, .typeOnAll = true};
  return choices;
}
}  // namespace

void ReadValue(JsonReader& reader, const Json& json, CurrencyBalances& out) {
  Json::Members balances;
  for (const JsonMember& member : json.members())
    if (member.name != "$type")
      balances.push_back(member);
    else if (member.value != Json(balancesType))
      return reader.Wrong("another class belongs here than " + member.value.AsText());
  reader.Read(Json(std::move(balances)), static_cast<std::map<Currency, int>&>(out));
}

Json WriteValue(const JsonChoices& choices, const CurrencyBalances& in) {
  Json::Members members = WriteValue(choices, static_cast<const std::map<Currency, int>&>(in)).members();
  members.insert(members.begin(), {"$type", balancesType});
  return members;
}

std::string SerializeActions(const PlayerActionList& actions) {
  return WriteJson(actions, ActionsSerializationSettings()).Text();
}

PlayerActionList DeserializeActions(const std::string& text) {
  PlayerActionList actions;
  ReadJson(text, actions, ActionsSerializationSettings()).ThrowIfAny();
  return actions;
}
