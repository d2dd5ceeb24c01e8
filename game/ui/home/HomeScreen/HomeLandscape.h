#pragma once
#include "engine/base/Turns.h"
#include "engine/input/PointerEvent.h"
#include "engine/render/world/CameraRig.h"
#include "engine/render/world/SpriteRenderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Button.h"
#include "game/base/AudioManager.h"
#include "game/data/UserData.h"

/// The home screen's landscape: the arena of the player's rank, with the trainer and the team's first three monsters. They fill
/// the largest free rectangle among this object's children. If a monster is touched, it cheers. A touch on the trainer opens the
/// wardrobe.
class HomeLandscape : public Component, public WatchesSize, public HandlesClick {
 public:
  /// Updates the landscape from the player's data. Monsters appear when their pictures have been loaded.
  void Show();
  void OnResize() override { Fit(); }
  void OnPointerClick(const PointerEvent& event) override;
  /// Loads the last arena while the loading screen is visible, and draws everything in it once, which makes the menu's start
  /// smoother. Keep the result until the home screen appears.
  static Template PrepareLastPlace();

 protected:
  void OnCreate() override;

 private:
  std::vector<MonsterSkinData> Team() const;
  std::string PlaceNow() const;
  static Task<> Rehearse(Template place);
  /// Loads the arena as soon as the player's rank is known, while other data is still missing.
  Task<> BringPlace();
  void ShowPlace();
  /// Takes a picture of the arena without the team. The menu's other screens have it as their background.
  Task<> KeepPicture();
  void DrawWider(RenderTexture& picture);
  /// Draws what the camera sees now, but without the team.
  void DrawPlaceInto(RenderTexture& picture);
  /// Saves time at the lowest quality: while the camera rests, a picture replaces the arena behind the figures.
  Task<> MakeStill(Latest::Ticket newest);
  void ShowStill(bool isStill);
  Task<> ShowTeam(Latest::Ticket newest, std::vector<MonsterSkinData> skins);
  /// Places the monsters next to the trainer and a little behind, whatever their sizes are.
  void Arrange();
  void Fit();
  void SpringUp();
  /// Lets one of the monsters cry softly now and then.
  void Chatter();
  void LetOneSpeak();

  Ref<Camera> eye;
  Ref<RigCamera> shot;
  Ref<Object> place, team, middle, trainer;
  Ref<Button> wardrobe;             // leads to the wardrobe
  std::vector<std::string> places;  // names of the templates in arena/places; the index is the arena's number

  std::string m_shownPlace;
  std::vector<MonsterSkinData> m_shownTeam;
  std::vector<Ref<Object>> m_monsters;
  Vec2 m_teamSize{4.8f, 2.4f};  // a usual size, until the real one is known
  Latest m_teams, m_stills;
  Ref<SpriteRenderer> m_still;
  Ref<UserData> m_userData;
  Ref<AudioManager> m_audio;
  COMPONENT(HomeLandscape, Component,
            FIELDS(eye, shot, place, team, middle, trainer, wardrobe, places) INJECTED(m_userData, m_audio))
};
