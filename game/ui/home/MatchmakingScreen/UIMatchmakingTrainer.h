#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Shapes.h"
#include "game/contracts/IProfilePictures.h"
#include "game/figures/trainer/Character.h"

/// One of the two trainers who meet: the figure, and a plate with face, name and fame.
class UIMatchmakingTrainer : public Component {
 public:
  void ShowPerson(std::string_view name, int fame);
  /// Done when the figure stands there, or can't be made.
  Task<> ShowFigure(Skin skin, Outfit outfit);
  /// Of the figure's head; kept under the id. Done when it shows, or can't be taken.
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
