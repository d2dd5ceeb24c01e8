#pragma once
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Turns.h"
#include "engine/render/world/Particles.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "game/ui/framework/lists/ReuseScroller.h"
#include "game/ui/trainer/dressing/TrainerOrbitCameraController.h"
#include "game/ui/trainer/dressing/WornLook.h"

/// Belongs on a button that shows one kind of pieces.
class CategoryButton : public Component {
 public:
  PieceKind kind = PieceKind::Visual;
  std::vector<std::string> tags;  // tags of visuals, or categories of products
  float height = 0.9f, zoom = 0;  // where the camera sees them best
  bool isNear = false;            // whether the camera begins near the trainer
  void Choose();
  COMPONENT(CategoryButton, Component, FIELDS(kind, tags, height, zoom, isNear) CALLS(Choose))
};

class PieceList : public UIReusableListGeneric<TrainerPiece> {
  COMPONENT(PieceList, UIReusableListGeneric<TrainerPiece>)
};

/// What all screens have in common on which trainers are dressed: the trainer, whom the player can turn, the kinds of pieces on
/// the left, and the pieces on the right. The DressingScreen on the same object says which pieces there are, and what a touch
/// does.
class TrainerPanel : public Component {
 public:
  const WornLook& look() const { return m_look; }
  /// Begins with the first kind of pieces. Ends when the trainer is visible.
  Task<> Begin(WornLook look);
  /// Changes the trainer's look. The cells show it at once, and the trainer as soon as it has been loaded. If there is a new
  /// piece, the trainer reacts.
  void Wear(WornLook look, const std::string& newPiece = "");
  void GoToCategory(CategoryButton& category);
  /// Call this when there are other pieces to choose from.
  void Fill();
  /// Updates the state of all cells.
  void Refresh();
  /// Changes between the whole trainer and a near view.
  void Zoom();
  /// Chooses any distance.
  void SetZoom(float normalizedZoom);
  /// Shows the name of a piece if it is chosen, or else of another chosen one. If none is, the screen's own name is shown.
  void NameChosen(const std::string& piece = "");
  /// Lets the trainer cheer about something special that the player has got.
  void Celebrate();
  /// Leaves room below the list, and scrolls so that the piece stays visible.
  void SetFoot(float height, const std::string& piece = "");

 private:
  Task<> Follow(bool reacts);
  void React();
  void ShowName(std::string_view name);
  void LookAtCategory(bool atOnce = false);
  void ShowZoom();

  Ref<Character> trainer;
  Ref<TrainerOrbitCameraController> orbit;
  Ref<PieceList> pieces;
  Ref<Object> categories, roomName, loading, zoomButton, nothing;
  Ref<Label> selection;
  Ref<Particles> sparkles;
  Ref<ClipPlayer> picture;
  Template cell, colourCell, genderCell;

  WornLook m_look;
  Ref<CategoryButton> m_category;
  bool m_isNear = false;
  Latest m_looks;
  COMPONENT(TrainerPanel, Component,
            FIELDS(trainer, orbit, pieces, categories, roomName, loading, zoomButton, nothing, selection, sparkles, picture, cell,
                   colourCell, genderCell) CALLS(Zoom, SetZoom))
};
