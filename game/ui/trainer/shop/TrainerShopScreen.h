#pragma once
#include "engine/base/Turns.h"
#include "game/base/AudioManager.h"
#include "game/ui/trainer/dressing/DressingScreen.h"
#include "game/ui/trainer/shop/TrainerShop.h"

/// A shop where trainers try things on: the fashion shop and the hair salon. What is touched lies in the bag, and is worn.
class TrainerShopScreen : public DressingScreen {
 public:
  std::vector<TrainerPiece> PiecesOf(const CategoryButton& category) const override;
  bool KnowsPieces() const override { return m_shop->IsOpen(); }
  PieceState StateOf(const TrainerPiece& piece) const override;
  void Choose(const TrainerPiece& piece) override;
  bool IsTakenOff(const TrainerPiece& piece) const override { return StateOf(piece) == PieceState::InShoppingCart; }

 protected:
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  /// The trainer wears what lies in the bag; what gives way to a newer thing is taken out.
  void OnShoppingCartUpdated();
  void OnProductsPurchased();
  void TakeHatOff();
  void ShowBag();

  std::string shopId;
  std::string sound;     // of a purchase
  bool hatsOff = false;  // they would hide what is sold here
  Ref<Object> buy;       // the way to the bag
  Ref<Label> count;
  Ref<UIPriceTag> gold, gems;

  WornLook m_base;        // with what was bought since the shop has opened
  std::string m_touched;  // by its id
  Latest m_visits;
  Ref<TrainerShop> m_shop;
  Ref<ShoppingCart> m_cart;
  Ref<AudioManager> m_audio;
  COMPONENT(TrainerShopScreen, DressingScreen,
            FIELDS(shopId, sound, hatsOff, buy, count, gold, gems) INJECTED(m_shop, m_cart, m_audio))
};

/// What the bag costs, a tag for each currency.
void ShowTotal(const ShoppingCart& cart, UIPriceTag& gold, UIPriceTag& gems);
