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

/// On a button that leads to one kind of pieces.
class CategoryButton : public Component {
 public:
  PieceKind kind = PieceKind::Visual;
  std::vector<std::string> tags;  // of visuals, or of products
  float height = 0.9f, zoom = 0;  // from where one sees them best
  bool isNear = false;            // one begins there
  void Choose();
  COMPONENT(CategoryButton, Component, FIELDS(kind, tags, height, zoom, isNear) CALLS(Choose))
};

class PieceList : public UIReusableListGeneric<TrainerPiece> {
  COMPONENT(PieceList, UIReusableListGeneric<TrainerPiece>)
};

/// What all screens share on which a trainer is dressed: the trainer, whom a finger turns, the kinds on the left, the pieces on
/// the right. Which pieces there are, and what a touch does, says the DressingScreen beside it.
class TrainerPanel : public Component {
 public:
  const WornLook& look() const { return m_look; }
  /// With the first kind. Done when the trainer stands there.
  Task<> Begin(WornLook look);
  /// The cells show it at once, the trainer as soon as it is loaded; until then the old look stays. To what is new it reacts.
  void Wear(WornLook look, const std::string& newPiece = "");
  void GoToCategory(CategoryButton& category);
  /// Its pieces are others now.
  void Fill();
  /// All cells as they are now.
  void Refresh();
  /// Between the close-up and the whole trainer.
  void Zoom();
  /// Anything in between.
  void SetZoom(float normalizedZoom);
  /// On the list's ribbon: that piece if it is chosen, else another one that is; the room's own name when none is.
  void NameChosen(const std::string& piece = "");
  /// Something great is the player's.
  void Celebrate();
  /// Makes room below the list, and keeps that piece in sight.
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
