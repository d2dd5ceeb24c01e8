#pragma once
#include "engine/base/Turns.h"
#include "game/figures/monsters/MonsterView.h"
#include "game/figures/portraits/PlayerPicture.h"
#include "game/figures/trainer/Character.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/framework/stages/StageFrame.h"
#include "game/ui/profile/PlayerProfileScreen/PlayerProfileController.h"
#include "game/ui/profile/PlayerProfileScreen/ProfileMonster.h"
#include "game/ui/profile/PlayerProfileScreen/TrainerTurn.h"
#include "game/ui/profile/RankRoadPopup/RankStep.h"

/// Shows a player: a large trainer with the favourite monster, the rank, and the best other monsters.
class UIPlayerProfileScreen : public Screen {
 public:
  /// Opens the wardrobe if this is the player's own profile. Other trainers greet.
  void OnTrainerClicked();
  void Retry();

 protected:
  void OnAwake() override;
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  bool ShowingLocalplayerProfile() const { return m_shown.playerId == m_userData->PlayerId; }
  Task<> Show(Latest::Ticket newest, Task<std::optional<UIPlayerProfileData>> asking);
  void ShowState(const Object* shown);
  void FillUserStats();
  void FillMonsters();
  Task<> ShowTrainer(Latest::Ticket newest);
  Task<> ShowCompanion(Latest::Ticket newest);

  UIPlayerProfileData m_shown;
  Latest m_newest;
  Ref<Object> loadingSpinner, m_failed, m_content, m_figures, editTrainerButton, m_rename;
  Ref<PlayerPicture> avatarProfilePictureImage;
  Ref<Label> userNameText, lastSeasonFameText, highestFameText, totalBattlesText, accountCreationDate, amountMonstersText,
      amountSkinsText;
  Ref<RankStep> m_rank;
  Ref<ProfileMonster> m_bestWinRate, m_mostUsed, m_favourite;
  Ref<Character> m_character;
  Ref<TrainerTurn> m_turn;
  Ref<StageFrame> m_frame;
  Ref<Object> m_companion;  // the place of the favourite monster
  Ref<UIPlayerProfileDataTask> m_model;
  Ref<PlayerProfileController> m_profiles;
  Ref<UserData> m_userData;
  Ref<IScreenManager> m_screenManager;
  COMPONENT(UIPlayerProfileScreen, Screen,
            FIELDS(loadingSpinner, m_failed, m_content, m_figures, editTrainerButton, m_rename, avatarProfilePictureImage,
                   userNameText, lastSeasonFameText, highestFameText, totalBattlesText, accountCreationDate, amountMonstersText,
                   amountSkinsText, m_rank, m_bestWinRate, m_mostUsed, m_favourite, m_character, m_turn, m_frame, m_companion)
                INJECTED(m_model, m_profiles, m_userData, m_screenManager) CALLS(OnTrainerClicked, Retry))
};
