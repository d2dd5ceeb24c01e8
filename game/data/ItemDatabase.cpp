#include "game/data/ItemDatabase.h"

std::vector<std::shared_ptr<TrainerItem>> ItemDatabase::GetItemDefs() const {
  std::vector<std::shared_ptr<TrainerItem>> items(Hairs.begin(), Hairs.end());
  items.insert(items.end(), Eyebrows.begin(), Eyebrows.end());
  items.insert(items.end(), Garments.begin(), Garments.end());
  return items;
}

namespace {
template <class T> void AddOnce(std::vector<std::shared_ptr<T>>& list, std::shared_ptr<T> added) {
  if (added && std::ranges::count(list, added) == 0) list.push_back(std::move(added));
}
}  // namespace

void ItemDatabase::AddItem(const std::shared_ptr<TrainerItem>& item) {
  AddOnce(Hairs, std::dynamic_pointer_cast<HairItem>(item));
  AddOnce(Eyebrows, std::dynamic_pointer_cast<EyebrowsItem>(item));
  AddOnce(Garments, std::dynamic_pointer_cast<GarmentItem>(item));
}
void ItemDatabase::AddCharacterVisualDef(const std::shared_ptr<const CharacterVisualDef>& visual) {
  AddOnce(CharacterVisualDefs, visual);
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

template <class T> void AddItems(JsonReader& reader, const std::vector<ItemLine>& lines, ItemDatabase& database) {
  for (const ItemLine& line : lines) {
    auto item = std::make_shared<T>();
    item->Id = line.Id;
    for (auto& visual : database.CharacterVisualDefs)
      if (visual->Id == line.visualDef) item->visualDef = visual;
    if (!item->visualDef) reader.Wrong(line.Id + " has an unknown visual: \"" + line.visualDef + "\"");
    database.AddItem(item);
  }
}
}  // namespace

void ReadValue(JsonReader& reader, const Json& json, ItemDatabase& out) {
  DatabaseFile file;
  ReadValue(reader, json, file);
  for (CharacterVisualDef& visual : file.CharacterVisualDefs)
    out.AddCharacterVisualDef(std::make_shared<CharacterVisualDef>(std::move(visual)));
  AddItems<HairItem>(reader, file.Hairs, out);
  AddItems<EyebrowsItem>(reader, file.Eyebrows, out);
  AddItems<GarmentItem>(reader, file.Garments, out);
}
