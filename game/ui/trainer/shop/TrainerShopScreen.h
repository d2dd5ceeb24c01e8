#pragma once
#include "engine/base/Turns.h"
#include "game/base/AudioManager.h"
#include "game/ui/trainer/dressing/DressingScreen.h"
#include "game/ui/trainer/shop/TrainerShop.h"

/// A shop where trainers try things on: the fashion shop and the hair salon. A touched piece is put on, and into the cart.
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
  /// Dresses the trainer with everything in the cart. If a newer piece excludes an older one, the older one is removed from the
  /// cart.
  void OnShoppingCartUpdated();
  void OnProductsPurchased();
  /// Puts these pieces into the cart, if the shop still sells them to this player.
  void ChooseAgain(std::vector<std::string> wanted);
  void TakeHatOff();
  void ShowBag();

  std::string shopId;
  std::string sound;     // is played after a purchase
  bool hatsOff = false;  // whether hats are taken off, as they would hide what this shop sells
  Ref<Object> buy;       // opens the cart
  Ref<Label> count;
  Ref<UIPriceTag> gold, gems;

  WornLook m_base;                    // the look with everything that was bought since the shop has opened
  std::string m_touched;              // the id of the last touched piece
  std::vector<std::string> m_wanted;  // the ids of what was to be bought when the player went to get more money
  Latest m_visits;
  Ref<TrainerShop> m_shop;
  Ref<ShoppingCart> m_cart;
  Ref<AudioManager> m_audio;
  COMPONENT(TrainerShopScreen, DressingScreen,
            FIELDS(shopId, sound, hatsOff, buy, count, gold, gems) INJECTED(m_shop, m_cart, m_audio))
};

/// Shows what the cart costs, with a tag for each currency.
void ShowTotal(const ShoppingCart& cart, UIPriceTag& gold, UIPriceTag& gems);
