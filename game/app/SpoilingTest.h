#pragma once
#include <span>

#include "engine/base/Describe.h"
#include "engine/base/JsonValue.h"

/// How one member of an answer is damaged.
enum class Spoiling { LeaveOut, Empty, Retype };
ENUM(Spoiling, LeaveOut, Empty, Retype)

/// Damages one member. For each level, `path` has the index of the item or member that leads to it.
inline Json Spoil(const Json& json, std::span<const size_t> path, Spoiling how) {
  if (json.IsList()) {
    Json::Items items = json.items();
    items.at(path[0]) = Spoil(items.at(path[0]), path.subspan(1), how);
    return Json(std::move(items));
  }
  Json::Members members = json.members();
  Json& value = members.at(path[0]).value;
  if (path.size() > 1)
    value = Spoil(value, path.subspan(1), how);
  else if (how == Spoiling::LeaveOut)
    members.erase(members.begin() + ptrdiff_t(path[0]));
  else if (how == Spoiling::Empty)
    value = value.IsObject() ? Json::Object() : value.IsList() ? Json::List() : value.IsText() ? Json("") : Json();
  else
    value = value.IsText() ? Json::List({1}) : Json("?");
  return Json(std::move(members));
}
