#include "game/ui/trainer/dressing/PieceCell.h"

#include "game/data/Currencies.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/widgets/CustomButton.h"
#include "game/ui/trainer/dressing/DressingScreen.h"

namespace {
/// Whether it sounds like glass or metal, and not like cloth.
bool IsHard(const TrainerPiece& piece) {
  return piece.visual && (piece.visual->OccupiesSlot(VisualSlots::GLASSES) || piece.visual->OccupiesSlot(VisualSlots::RING));
}
}  // namespace

void PieceCell::UpdateContent(const TrainerPiece& piece) {
  object->name = piece.id;
  m_piece = piece;
  if (piece.kind == PieceKind::SkinColour || piece.kind == PieceKind::EyesColour) {
    picture->SetColor(piece.colour);
  } else {
    ShowWhenLoaded(picture, GetThumbnailForClothing(piece.id)).Forget();
    if (shadow) ShowWhenLoaded(shadow, GetThumbnailForClothing(piece.id)).Forget();
  }
  if (name) name->SetText(GetLocalizedValue(piece.id));
  if (price && piece.product) {
    const Price& cost = piece.product->GetUsualPrice();
    price->Show(NamesOf(cost.Currency).code, int(cost.Amount));
  }
  ShowState();
}

void PieceCell::ShowState() {
  auto& room = *object->Above<DressingScreen>();
  PieceState state = room.StateOf(m_piece);
  bool isWorn = room.Wears(m_piece), isInCart = state == PieceState::InShoppingCart, isLocked = state == PieceState::Locked;
  auto show = [](const Ref<Object>& part, bool on) {
    if (part) part->SetActive(on);
  };
  show(chosen, room.IsChosen(m_piece));
  show(worn, isWorn && !isInCart);
  show(inCart, isInCart);
  if (price) price->object->SetActive(isInCart || state == PieceState::Available);
  show(owned, state == PieceState::Owned);
  show(locked, isLocked);
  if (shadow) shadow->object->SetActive(isLocked);
  picture->SetEnabled(!isLocked);
  object->Get<Button>()->SetInteractable(!isLocked && state != PieceState::Owned);
  object->Get<PressFeedback>()->SetSound(room.IsTakenOff(m_piece) ? "TakeOff" : IsHard(m_piece) ? "PutOnHard" : "PutOn");
}

void PieceCell::Choose() { object->Above<DressingScreen>()->Choose(m_piece); }
