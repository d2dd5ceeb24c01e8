#include "game/records/shop/ShopFile.h"

namespace {
const JsonChoices& ShortNames() {
  static const JsonTypes types = JsonTypes()
                                     .Add<Element, Container>("Container")
                                     .Add<Element, BigItem>("BigItem")
                                     .Add<Element, SmallItem>("SmallItem")
                                     .Add<Element, Offer>("Offer");
  static const JsonChoices choices{.types = &types};
  return choices;
}

/// Goods on a shelf change with each turn, so this tells which turn it is, and when it ends.
struct Turn {
  int64_t number = 0;
  DateTime end = {};  // `min` if it never ends
};

Turn TurnOf(bool isWeek, const DateTime& now) {
  int64_t length = isWeek ? 7 : 1, sinceMonday = 3;  // 1970 began on a Thursday, three days after a Monday
  int64_t number = ((now - DateTime::FromUnixSeconds(0)).days() + sinceMonday) / length;
  return {number, DateTime::FromUnixSeconds(((number + 1) * length - sinceMonday) * 86400)};
}

Json::Items InTurn(const Json& shelf, int64_t turn) {
  const Json::Items& all = shelf["Children"].items();
  size_t always = size_t(shelf["Always"].AsWhole().value_or(0)),
         shown = size_t(shelf["Shows"].AsWhole().value_or(int64_t(all.size())));
  if (shown >= all.size() || always >= shown) return all;
  Json::Items chosen(all.begin(), all.begin() + long(always));
  for (size_t i = 0; i < shown - always; i++)
    chosen.push_back(all[always + (size_t(turn) * (shown - always) + i) % (all.size() - always)]);
  return chosen;
}

struct Visit {
  DateTime now, first;

  Json AsOfNow(Json element, Turn turn) const {
    if (element.Has("Every")) turn = TurnOf(element["Every"].AsText() == "week", now);
    if (element.Has("FirstDays")) turn = {0, first + TimeSpan::Days(element["FirstDays"].AsNumber().value_or(0))};
    if (turn.end != DateTime::min) element.Set("EndDate", turn.end.Text());
    if (element.Has("Price")) {
      std::string uid = element[element.Has("ItemId") ? "ItemId" : "Name"].AsText();
      if (!element.Has("Name")) element.Set("Name", uid);
      element.Set("UID", turn.number ? uid + "@" + std::to_string(turn.number) : uid);
    }
    Json::Items children;
    for (Json& child : InTurn(element, turn.number)) {
      Json made = AsOfNow(std::move(child), turn);
      bool isOver = made.Has("EndDate") && DateTime::Parse(made["EndDate"].AsText()) <= now;
      bool isEmpty = made.Has("Children") && !made.Has("Price") && made["Children"].items().empty();
      if (!isOver && !isEmpty) children.push_back(std::move(made));
    }
    if (element.Has("Children")) element.Set("Children", std::move(children));
    return element;
  }
};
}  // namespace

Shop ReadShopFile(const std::string& text, const DateTime& now, const DateTime& firstVisit) {
  ParsedJson written = ParseJson(text);
  if (!written) throw std::runtime_error(written.failure);
  Shop shop;
  ReadJson(Visit{now, firstVisit}.AsOfNow(std::move(written.json), {}), shop, ShortNames()).ThrowIfAny();
  return shop;
}
