#include "tools/gallery/SampleNumbers.h"

#include "engine/ui/Label.h"

void SampleNumbers::OnStart() {
  std::vector<std::any> numbers;
  for (int i = 1; i <= count; i++) numbers.push_back(i);
  object->Get<UIReusableList>()->SetCellData(std::move(numbers));
}

void SampleNumberRow::UpdateContent(const CellItem& item) {
  object->name = "Row_" + std::to_string(item.As<int>());
  object->Below<Label>()->SetText("Number " + std::to_string(item.As<int>()));
}
