#pragma once
#include "engine/objects/TemplateData.h"
#include "game/base/DataKeys.h"
#include "game/ui/framework/widgets/UIAnimatedProgressBar.h"
#include "game/ui/shop/goods/GoodsLook.h"
#include "game/ui/shop/goods/UIElement.h"

/// A tile of the mall with a single item. It is small or large.
class UIItem : public UIElement {
 public:
  void Initialize(std::shared_ptr<ShopItem> entry);
  /// Tells what the chest may contain.
  void ShowInformation();
  void OnExperienceGained(const std::map<std::string, int>& experience);

 protected:
  State Judge() const override;
  void Refresh() override;
  void ShowPrice() override;
  void Buy() override;
  void OnBought() override;

 private:
  bool IsInStore() const { return m_entry->Currency == PlayfabKeys::CURRENCY_NAME_REAL_MONEY; }
  /// Whether it can be bought again and again.
  bool IsFixed() const { return m_entry->ItemType.find("_FIXED") != std::string::npos; }
  void ShowMarks();
  /// Shows how long it is for sale, unless its stall already says that.
  void ShowTime();
  void ShowMonster();
  /// Gives the monster that will eat the candy. Null if it isn't candy.
  std::shared_ptr<MonsterData> Eater() const;

  Ref<Label> nameLabel, subLabel, quantityLabel;
  Ref<Image> itemImage, monsterHead, candy;
  Ref<UIAnimatedProgressBar> progressBar;
  Ref<Object> fed, mark, extra;
  Ref<Object> infoButton;  // only exists on large tiles
  Template timeTemplate;
  std::shared_ptr<ShopItem> m_entry;
  std::string m_kind;  // such as "Gold", for goods whose name is only an amount
  Ref<ShopConfirmationModel> m_confirmation;
  Ref<ShopInformationModel> m_information;
  COMPONENT(UIItem, UIElement,
            FIELDS(nameLabel, subLabel, quantityLabel, itemImage, monsterHead, candy, progressBar, fed, mark, extra, infoButton,
                   timeTemplate) INJECTED(m_confirmation, m_information) CALLS(ShowInformation))
};
