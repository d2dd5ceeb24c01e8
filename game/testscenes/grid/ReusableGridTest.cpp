#include "game/testscenes/grid/ReusableGridTest.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"

void BaseCellTest::UpdateContent(const CellItem& item) {
  bool isMine = item.type() == typeid(BaseCellTestData);
  object->SetActive(isMine);
  if (isMine) text->SetText(item.As<BaseCellTestData>().text);
}

void ReusableGridTest::OnUpdate(float) {
  if (Keys(KeyCode('d')).pressed) Fill();
  if (Keys(KeyCode('a')).pressed) Switch(firstTemplate);
  if (Keys(KeyCode('s')).pressed) Switch(secondTemplate);
}

void ReusableGridTest::Fill() {
  int count = Random().Whole(0, 49);
  LogInfo("Generating {}", count);
  std::vector<std::any> items;
  for (int i = 0; i < count; i++)
    items.push_back(BaseCellTestData{"Item #" + std::to_string(i) + "_" + std::to_string(Random().Whole(0, 99999))});
  grid->SetCellData(std::move(items));
}

void ReusableGridTest::Switch(const Template& cell) {
  grid->SetCellTemplate(cell);
  grid->ReloadData(true);
}
