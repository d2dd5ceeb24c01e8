#pragma once
#include "engine/base/Turns.h"
#include "engine/input/PointerEvent.h"
#include "engine/render/world/CameraRig.h"
#include "engine/render/world/SpriteRenderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Button.h"
#include "game/base/AudioManager.h"
#include "game/data/UserData.h"

/// The home screen's landscape: the place where the player fights now, and there the trainer with the team's first three
/// monsters. They fill the larger one of the free rectangles below this object. A monster that is touched cheers and says
/// its name; the trainer leads to the wardrobe.
class HomeLandscape : public Component, public WatchesSize, public HandlesClick {
 public:
  /// What the player's data says now. Monsters spring up as soon as their pictures are there.
  void Show();
  void OnResize() override { Fit(); }
  void OnPointerClick(const PointerEvent& event) override;
  /// Behind the loading screen, before the menu is there: reads the place of last time, as the player has hardly reached another
  /// since, and lets each of its things be drawn once. Hold it until the home screen shows.
  static Template PrepareLastPlace();

 protected:
  void OnCreate() override;

 private:
  std::vector<MonsterSkinData> Team() const;
  std::string PlaceNow() const;
  static Task<> Rehearse(Template place);
  /// As soon as it is known where the player fights, while other data is still on its way.
  Task<> BringPlace();
  void ShowPlace();
  /// The menu's other screens lie before a still picture of it, without the team.
  Task<> KeepPicture();
  void DrawWider(RenderTexture& picture);
  /// As the camera sees it now, without the team.
  void DrawPlaceInto(RenderTexture& picture);
  /// At the lowest quality the figures stand before a still picture of the place, too, while the camera rests.
  Task<> MakeStill(Latest::Ticket newest);
  void ShowStill(bool isStill);
  Task<> ShowTeam(Latest::Ticket newest, std::vector<MonsterSkinData> skins);
  /// Beside and half behind the trainer, whatever their sizes.
  void Arrange();
  void Fit();
  void SpringUp();
  /// Now and then one of them is heard, softly.
  void Chatter();
  void LetOneSpeak();

  Ref<Camera> eye;
  Ref<RigCamera> shot;
  Ref<Object> place, team, middle, trainer;
  Ref<Button> wardrobe;             // the way there
  std::vector<std::string> places;  // templates of arena/places, by the arena's number

  std::string m_shownPlace;
  std::vector<MonsterSkinData> m_shownTeam;
  std::vector<Ref<Object>> m_monsters;
  Vec2 m_teamSize{4.8f, 2.4f};  // about as large as most, until it is there
  Latest m_teams, m_stills;
  Ref<SpriteRenderer> m_still;
  Ref<UserData> m_userData;
  Ref<AudioManager> m_audio;
  COMPONENT(HomeLandscape, Component,
            FIELDS(eye, shot, place, team, middle, trainer, wardrobe, places) INJECTED(m_userData, m_audio))
};
