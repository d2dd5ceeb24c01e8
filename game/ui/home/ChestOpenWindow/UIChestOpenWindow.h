#pragma once
#include "engine/animation/Tween.h"
#include "engine/audio/Source.h"
#include "engine/ui/Label.h"
#include "game/base/AudioManager.h"
#include "game/contracts/IGameUIFacade.h"
#include "game/contracts/IOpenChestService.h"
#include "game/contracts/IRewardEventQueue.h"
#include "game/data/BackendResults.h"
#include "game/data/UserData.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/framework/widgets/UIAnimatedProgressBar.h"
#include "game/ui/home/ChestOpenWindow/ChestController.h"

/// Opens a chest, and shows its rewards one after another. A tap shortens the present animation. The player already has the
/// rewards, so nothing is lost if the window closes early.
class UIChestOpenWindow : public Screen, public HandlesClick {
 public:
  void OnPointerClick(const PointerEvent&) override;
  /// Whether chests of this type open without waiting.
  static bool ChestCanBeOpenedWithoutUnlockTime(ChestType type) { return type != ChestType::Battle && type != ChestType::ad; }

 protected:
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  enum class Moment { Closed, Opening, Reward, Summary };
  struct ChestReward {
    enum class Kind { Gold, Gems, RainbowStones, Egg, Clothes, Candy } kind;
    int amount = 0;
    std::string id = {};       // of the garment or the monster; for an egg it is the name
    std::string picture = {};  // an egg's picture
  };
  using Contents = std::shared_ptr<const OpenChestProcessedResult>;

  /// Shows the chest's contents. If anything fails on the way, this still ends with the summary.
  Task<> Present();
  Task<> PlayFilm();
  /// Plays the rewards' effects if the window has closed before the contents arrived.
  static Task<> PlayEffectsLater(Task<OpenChestReply> opening, Ref<IRewardEventQueue> effects);
  void SetUpModel(const Template& model);
  Task<Contents> OpenChest();
  void FillRewards(const OpenChestProcessedResult& contents);
  void HatchAfterwards(const MonsterData& monster);
  static void FadeAway(Source& loop);
  Task<> Hatch(ItemInstanceData monster, std::function<void(bool)> callback);
  Task<> ShowNextReward();
  /// Fills the panel with a reward. False if the reward can't be shown.
  Task<bool> ShowReward(ChestReward reward);
  Task<bool> TryShowing(ChestReward reward);
  Task<bool> ShowClothes(std::string id);
  Task<bool> ShowCandy(ChestReward reward);
  void ShowPicture(const Asset<Sprite>& picture, const std::string& amount, const std::string& name, const char* sound);
  void PrepareSummary(size_t rewards);
  void AddToSummary(const Asset<Sprite>& picture, const std::string& text);
  void FlyIn();
  void ShowSummary();
  void Finish();

  Ref<Object> m_chestPivot, m_RewardPanel, m_MonsterFacePanel, m_SummaryPanelRoot, m_summaryTiles, m_hint;
  Ref<Image> m_RewardImage, m_MonsterFaceImage;
  Ref<Label> m_amountText, m_nameText, m_LevelText;
  Ref<UIAnimatedProgressBar> m_ProgressBar;
  Asset<Sprite> m_goldSprite, m_gemsSprite, m_rainbowStoneSprite;
  Asset<Sprite> m_clothesSprite;         // for garments that have no picture
  Vec2 m_RewardPanelPosOffset{300, 30};  // where rewards fly to, measured from the window's middle

  Moment m_moment = Moment::Closed;
  Task<> m_film;                   // ends when the window closes
  Task<OpenChestReply> m_opening;  // the request to the service
  Contents m_contents;
  Ref<ChestController> m_chest;
  std::vector<ChestReward> m_rewards;  // the next one is the last
  std::vector<Tween> m_flight;
  bool m_isRewardThere = false;
  size_t m_summaryCount = 0, m_summaryLine = 1;  // the number of rewards, and how many fit into a line
  bool m_success = false;
  std::optional<ItemInstanceData> m_toHatch;  // a monster that was in the chest, and still has to hatch
  std::function<void(bool)> m_callback;
  Ref<Source> m_bgAudio;

  Ref<UIChestOpenWindowModel> m_model;
  Ref<UserData> m_userData;
  Ref<IOpenChestService> m_openChestService;
  Ref<IGameUIFacade> m_gameUIFacade;
  Ref<IRewardEventQueue> m_rewardEventQueue;
  Ref<AudioManager> m_audio;
  COMPONENT(UIChestOpenWindow, Screen,
            FIELDS(m_chestPivot, m_RewardPanel, m_MonsterFacePanel, m_SummaryPanelRoot, m_summaryTiles, m_hint, m_goldSprite,
                   m_gemsSprite, m_rainbowStoneSprite, m_clothesSprite, m_RewardImage, m_MonsterFaceImage, m_amountText,
                   m_nameText, m_LevelText, m_ProgressBar, m_RewardPanelPosOffset)
                INJECTED(m_model, m_userData, m_openChestService, m_gameUIFacade, m_rewardEventQueue, m_audio))
};
