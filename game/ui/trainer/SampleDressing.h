#pragma once
// Dressing rooms with the game's real pieces, and made-up prices and owners.
#include <set>

#include "engine/render/world/Particles.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "game/data/UserData.h"
#include "game/ui/framework/lists/ReuseScroller.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/trainer/TrainerOrbitCameraController.h"

/// What a dressing room offers: a visual, a colour or a gender.
struct SamplePiece {
  std::string id;  // its picture's and its name's
  std::string tag;
  int number = 0;  // of a colour or gender
  std::optional<Colour> paint;
  std::shared_ptr<const Product> product;  // in shops
  bool isOwned = true;
};

/// On a button that leads to one kind of pieces.
class SampleCategory : public Component {
 public:
  std::vector<std::string> tags;  // of visuals; or one of GENDER, SKIN, IRIS
  float height = 0.9f, zoom = 0;  // from where one sees them best
  void Choose();
  COMPONENT(SampleCategory, Component, FIELDS(tags, height, zoom) CALLS(Choose))
};

class SamplePieces : public UIReusableListGeneric<SamplePiece> {
  COMPONENT(SamplePieces, UIReusableListGeneric<SamplePiece>)
};

enum class SampleRoomKind { Wardrobe, Shop, Body };
ENUM(SampleRoomKind, Wardrobe, Shop, Body)

/// Amounts with the pictures of their currencies; red is what the player can't pay.
std::string TextOf(const TotalPrice& total, const UserData& player);

/// A screen on which a trainer is dressed: whatever is touched is put on at once.
class SampleDressingRoom : public Screen {
 public:
  void GoToCategory(SampleCategory& category);
  void Choose(const SamplePiece& piece) { PutOn(piece).Forget(); }
  bool Wears(const SamplePiece& piece) const;
  bool HasInCart(const SamplePiece& piece) const { return piece.product && m_cart->ContainsProduct(piece.product->Id); }
  bool IsShop() const { return kind == SampleRoomKind::Shop; }
  /// To a category's close-up, and back to the whole trainer.
  void Zoom();
  void ChoosePreset(int slot);
  /// For whoever can't decide: any face, any hair.
  void Surprise() { TakeAnyLook().Forget(); }
  /// All in the cart is the player's now.
  void Celebrate();

 protected:
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  Outfit OutfitOf(std::initializer_list<const char*> pieces) const;
  void Fill();
  void ShowZoom();
  std::vector<SamplePiece> PiecesOf(const SampleCategory& category) const;
  Task<> PutOn(SamplePiece piece);
  Task<> Change(SamplePiece piece);
  Task<> TakeAnyLook();
  void React();
  void ShowName(std::string_view name);
  /// The player goes on as the trainer is now.
  void KeepLook();
  void ShowCart();
  void KeepInSight(const std::string& id);
  void ShowPresets();
  void Refresh();

  SampleRoomKind kind = SampleRoomKind::Wardrobe;
  Ref<Character> trainer;
  Ref<TrainerOrbitCameraController> orbit;
  Ref<SamplePieces> pieces;
  Ref<Object> categories;
  Ref<Label> selection;
  Ref<Particles> sparkles;
  Ref<Object> roomName, loading;
  std::vector<Ref<Button>> presets;
  Template cell, colourCell, genderCell;
  bool isNew = false;  // one begins as everybody does; else as the player is

  Ref<SampleCategory> m_category;
  Skin m_skin;
  std::array<Outfit, OutfitConfig::MAX_OUTFITS> m_outfits;
  int m_preset = 0;
  std::set<std::string> m_bought;
  bool m_isNear = false;
  Ref<ShoppingCart> m_cart;
  Ref<UserData> m_userData;
  Ref<IUserInteractionBlocking> m_blocking;
  COMPONENT(SampleDressingRoom, Screen,
            FIELDS(kind, trainer, orbit, pieces, categories, selection, roomName, loading, sparkles, presets, cell, colourCell,
                   genderCell, isNew) INJECTED(m_cart, m_userData, m_blocking) CALLS(Zoom, ChoosePreset, Surprise))
};

/// Shows one piece; those that a template lacks are none.
class SamplePieceCell : public ReuseScroller::BaseCell<SamplePiece> {
 public:
  void UpdateContent(const SamplePiece& piece) override;
  void Choose();

 private:
  void ShowState();
  SamplePiece m_piece;
  Ref<Image> picture, shadow;
  Ref<Label> name, price;
  Ref<Image> icon;
  Ref<Object> foot, worn, inCart, chosen, owned, locked;
  COMPONENT(SamplePieceCell, ReuseScroller::BaseCell<SamplePiece>,
            FIELDS(picture, shadow, name, price, icon, foot, worn, inCart, chosen, owned, locked) CALLS(Choose))
};
