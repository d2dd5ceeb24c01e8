#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Shapes.h"
#include "game/contracts/IProfilePictures.h"
#include "game/figures/trainer/Character.h"

/// One of the two trainers on the matchmaking screen: the figure, and a plate with portrait, name and fame.
class UIMatchmakingTrainer : public Component {
 public:
  void ShowPerson(std::string_view name, int fame);
  /// Ends when the figure is visible, or has failed.
  Task<> ShowFigure(Skin skin, Outfit outfit);
  /// Takes a portrait of the figure, and keeps it under the id. Ends when it is visible, or has failed.
  Task<> ShowPortrait(std::string id);
  void ShowPlate(bool on) { m_infoPanel->SetActive(on); }
  void Hide();
  void PlayAnimation(const std::string& state) { m_character->PlayAnimation(state); }

 private:
  Ref<Object> m_infoPanel;
  Ref<Label> m_name, m_fame;
  Ref<RawImage> m_trainerImage;
  Ref<Image> m_trainerHeadshot, m_rankIcon;
  Ref<Character> m_character;
  Ref<ITrainerPortraits> m_characterHeadshotHelper;
  COMPONENT(UIMatchmakingTrainer, Component,
            FIELDS(m_infoPanel, m_name, m_fame, m_trainerImage, m_trainerHeadshot, m_rankIcon, m_character)
                INJECTED(m_characterHeadshotHelper))
};
