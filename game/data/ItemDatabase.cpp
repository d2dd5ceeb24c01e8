#include "game/data/ItemDatabase.h"

std::vector<std::shared_ptr<TrainerItem>> ItemDatabase::GetItemDefs() const {
  std::vector<std::shared_ptr<TrainerItem>> items(Hairs.begin(), Hairs.end());
  items.insert(items.end(), Eyebrows.begin(), Eyebrows.end());
  items.insert(items.end(), Garments.begin(), Garments.end());
  return items;
}

namespace {
struct ItemLine {
  std::string Id;
  std::string visualDef;
  DESCRIBE(ItemLine, Nothing, FIELDS(Id, visualDef))
};
struct DatabaseFile {
  std::vector<ItemLine> Hairs, Eyebrows, Garments;
  std::vector<CharacterVisualDef> CharacterVisualDefs;
  DESCRIBE(DatabaseFile, Nothing, FIELDS(Hairs, Eyebrows, Garments, CharacterVisualDefs))
};

template <class T>
void AddItems(JsonReader& reader, const std::vector<ItemLine>& lines, const ItemDatabase& database,
              std::vector<std::shared_ptr<T>>& items) {
  for (const ItemLine& line : lines) {
    auto item = std::make_shared<T>();
    item->Id = line.Id;
    for (auto& visual : database.CharacterVisualDefs)
      if (visual->Id == line.visualDef) item->visualDef = visual;
    if (!item->visualDef) reader.Wrong(line.Id + " has an unknown visual: \"" + line.visualDef + "\"");
    items.push_back(std::move(item));
  }
}
}  // namespace

void ReadValue(JsonReader& reader, const Json& json, ItemDatabase& out) {
  DatabaseFile file;
  ReadValue(reader, json, file);
  for (CharacterVisualDef& visual : file.CharacterVisualDefs)
    out.CharacterVisualDefs.push_back(std::make_shared<CharacterVisualDef>(std::move(visual)));
  AddItems(reader, file.Hairs, out, out.Hairs);
  AddItems(reader, file.Eyebrows, out, out.Eyebrows);
  AddItems(reader, file.Garments, out, out.Garments);
}
