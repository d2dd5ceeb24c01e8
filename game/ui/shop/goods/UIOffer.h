#pragma once
#include "engine/objects/TemplateData.h"
#include "game/ui/shop/goods/GoodsLook.h"
#include "game/ui/shop/goods/UIElement.h"

/// A line that describes one item of an offer.
class UIOfferItem : public Component {
 public:
  void Initialize(const OfferItem& part);

 private:
  Ref<Label> nameLabel, quantityLabel;
  Ref<Image> itemImage;
  Ref<UserData> m_userData;
  COMPONENT(UIOfferItem, Component, FIELDS(nameLabel, quantityLabel, itemImage) INJECTED(m_userData))
};

/// A tile that sells several items for one price. Its picture shows the best of them.
class UIOffer : public UIElement {
 public:
  void Initialize(std::shared_ptr<Offer> offer);
  /// Tells what the offer's chest may contain.
  void ShowInformation();

 protected:
  State Judge() const override;
  void Buy() override;
  void ShowPrice() override;
  void OnBought() override;

 private:
  std::string Title() const;
  void AddItems();

  Ref<Label> nameLabel, valueLabel;
  Ref<Image> picture;
  Ref<Object> itemsContainer, oneTimeLabel, valuePanel, infoButton;
  Template itemTemplate;
  std::shared_ptr<Offer> m_offer;
  const OfferItem* Chest() const;
  Ref<ShopConfirmationModel> m_confirmation;
  Ref<ShopInformationModel> m_information;
  Ref<Injector> m_injector;
  COMPONENT(UIOffer, UIElement,
            FIELDS(nameLabel, valueLabel, picture, itemsContainer, oneTimeLabel, valuePanel, infoButton, itemTemplate)
                INJECTED(m_confirmation, m_information, m_injector) CALLS(ShowInformation))
};
