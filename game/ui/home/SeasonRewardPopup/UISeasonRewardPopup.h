#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/base/AudioManager.h"
#include "game/contracts/IGameUIFacade.h"
#include "game/data/UserData.h"
#include "game/ui/framework/screens/Screen.h"

/// Tells how the last season went for the player, and opens the chest for it. All numbers come from the inbox's message.
class UISeasonRewardPopup : public Screen {
 public:
  void OpenButtonOnClick();

 protected:
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  Task<> CloseAfterChest(bool success);

  Ref<Label> rankText, prevFameText, curFameText;
  Ref<Image> itemSprite, trophySprite;
  std::vector<Asset<Sprite>> trophies;  // for the first places
  std::shared_ptr<ChestData> m_chestData;
  std::function<void(bool)> m_callback;
  bool m_isOpened = false;
  Ref<UserData> m_userData;
  Ref<IGameUIFacade> m_uiFacade;
  Ref<UISeasonRewardPopupModel> m_model;
  Ref<AudioManager> m_audio;
  COMPONENT(UISeasonRewardPopup, Screen,
            FIELDS(rankText, prevFameText, curFameText, itemSprite, trophySprite, trophies)
                INJECTED(m_userData, m_uiFacade, m_model, m_audio) CALLS(OpenButtonOnClick))
};
