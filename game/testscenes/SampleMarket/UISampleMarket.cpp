#include "game/testscenes/SampleMarket/UISampleMarket.h"

#include "engine/base/Text.h"

Task<> UISampleMarket::OnOpen() {
  Filter("");
  return DoneTask();
}

void UISampleMarket::Filter(std::string text) {
  std::vector<SampleGoods> found = m_seller->Goods();
  std::erase_if(found, [&](const SampleGoods& item) { return !Icontains(item.name, text); });
  nothing->SetActive(found.empty());
  goods->SetCellData(std::move(found));
}

Task<> UISampleMarket::BuyBehindCover(std::string name) {
  Task<> buying = m_seller->Buy(name);
  bool succeeded = co_await Ask(buying);
  if (succeeded) m_toasts->ShowToast(name + " is yours!");
}

void SampleGoodsCell::UpdateContent(const SampleGoods& item) {
  object->name = m_name = item.name;
  name->SetPlain(item.name);
  price->SetText(std::to_string(item.price));
}
