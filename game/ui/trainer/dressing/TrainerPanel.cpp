#include "game/ui/trainer/dressing/TrainerPanel.h"

#include <algorithm>

#include "engine/ui/Canvases.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/trainer/dressing/DressingScreen.h"
#include "game/ui/trainer/dressing/PieceCell.h"

void CategoryButton::Choose() {
  TrainerPanel& panel = *object->Above<TrainerPanel>();
  panel.GoToCategory(*this);
  panel.NameChosen();
}

Task<> TrainerPanel::Begin(WornLook look) {
  m_look = std::move(look);
  GoToCategory(*categories->Below<CategoryButton>());
  LookAtCategory(true);
  ShowName("");
  loading->SetActive(true);
  co_await Follow(false);
  loading->SetActive(false);
}

void TrainerPanel::Wear(WornLook look, const std::string& newPiece) {
  m_look = std::move(look);
  NameChosen(newPiece);
  Refresh();
  Follow(!newPiece.empty()).Forget();
}

Task<> TrainerPanel::Follow(bool reacts) {
  Latest::Ticket newest = m_looks.Begin();
  co_await trainer->Initialize(m_look.Skin, m_look.Outfit);
  if (newest && reacts) React();
}

void TrainerPanel::GoToCategory(CategoryButton& category) {
  m_category = &category;
  for (CategoryButton* other : categories->AllBelow<CategoryButton>())
    other->object->Get<Button>()->SetInteractable(other != &category);
  m_isNear = category.isNear;
  LookAtCategory();
  Fill();
}

void TrainerPanel::Fill() {
  bool isGender = m_category->kind == PieceKind::Gender, isVisual = m_category->kind == PieceKind::Visual;
  pieces->SetCellTemplate(isVisual ? cell : isGender ? genderCell : colourCell);
  pieces->SetCellsPerRow(isGender ? 2 : 3);
  const DressingScreen& room = *object->Get<DressingScreen>();
  pieces->SetCellData(room.PiecesOf(*m_category));
  nothing->SetActive(room.KnowsPieces() && pieces->CellData().empty());
}

void TrainerPanel::Refresh() {
  for (const Ref<Object>& each : pieces->Cells())
    if (each && each->IsActive()) each->Get<PieceCell>()->ShowState();
}

void TrainerPanel::Zoom() {
  m_isNear = !m_isNear;
  LookAtCategory();
}

void TrainerPanel::SetZoom(float normalizedZoom) {
  m_isNear = normalizedZoom > m_category->zoom / 2;
  orbit->SetZoom(normalizedZoom);
  ShowZoom();
}

void TrainerPanel::LookAtCategory(bool atOnce) {
  float zoom = m_isNear ? m_category->zoom : 0;
  atOnce ? orbit->SetInstaHeightZoomRot(m_category->height, zoom, 0)
         : orbit->SetDesiredHeightZoomRot(m_category->height, zoom, 0);
  ShowZoom();
}

void TrainerPanel::ShowZoom() {
  zoomButton->SetActive(m_category->zoom > 0);
  zoomButton->Find("Icon")->Get<Image>()->SetSprite(Assets().Now<Sprite>(m_isNear ? "ui_icons/zoom_out" : "ui_icons/zoom"));
}

void TrainerPanel::NameChosen(const std::string& piece) {
  const DressingScreen& room = *object->Get<DressingScreen>();
  const std::vector<TrainerPiece>& shown = pieces->CellData();
  auto chosen = std::ranges::find_if(shown, [&](auto& each) { return each.id == piece && room.IsChosen(each); });
  if (chosen == shown.end()) chosen = std::ranges::find_if(shown, [&](auto& each) { return room.IsChosen(each); });
  ShowName(chosen == shown.end() ? "" : GetLocalizedValue(chosen->id));
}

void TrainerPanel::ShowName(std::string_view name) {
  selection->SetText(name);
  roomName->SetActive(name.empty());
}

/// The trainer hops, and sparks appear where the new piece is.
void TrainerPanel::React() {
  Object& figure = *trainer->object;
  Tween(*trainer, 0, 1, 0.32f, [&figure](float share) {
    float squeeze = std::sin(share * 9.42f) * (1 - share) * 0.07f;
    figure.transform.SetLocalScale({1 + squeeze, 1 - squeeze, 1 + squeeze});
  });
  sparkles->object->transform.SetLocalPosition({0, m_category->height, 0.25f});
  sparkles->Restart();
}

void TrainerPanel::Celebrate() {
  trainer->PlayAnimation("BattleIntro");
  sparkles->object->transform.SetLocalPosition({0, 0.9f, 0.25f});
  sparkles->Restart();
  sparkles->Emit(30);
  picture->Play("TrainerConfirmationShine");
}

void TrainerPanel::SetFoot(float height, const std::string& piece) {
  Rect& list = *pieces->object->rect();
  if (list.offsetMin().y == height) return;
  list.SetOffsets({list.offsetMin().x, height}, list.offsetMax());
  Object* touched = piece.empty() ? nullptr : pieces->object->Find(piece);
  if (!touched) return;
  LayoutNow(*pieces->object);
  auto& scroll = *pieces->object->Get<ScrollView>();
  std::array<Vec3, 4> view = scroll.viewport()->rect()->Corners(), content = scroll.content()->rect()->Corners();
  float below = view[0].y - touched->rect()->Corners()[0].y, hidden = (content[2].y - content[0].y) - (view[2].y - view[0].y);
  if (below > 0 && hidden > 0) scroll.SetPosition(1, Clamp01(scroll.position().y - below / hidden));
}
