#pragma once
#include "game/base/AudioManager.h"
#include "game/contracts/ScreenModels.h"
#include "game/ui/framework/prices/UIPriceSum.h"
#include "game/ui/framework/screens/Screen.h"

/// Appears when the player taps on a price, but hasn't enough to pay it.
class UITooExpensivePopup : public Screen {
 public:
  /// Goes to the part of the mall that sells gold, gems and stones.
  void GetMore();

 protected:
  Task<> OnOpen() override;

 private:
  Ref<Label> titleLabel;
  Ref<Image> picture;
  Ref<UIPriceSum> sum;
  Ref<Object> getMore;
  Ref<UserData> m_userData;
  Ref<UITooExpensivePopupModel> m_model;
  Ref<UIShopScreenModel> m_mall;
  Ref<IScreenManager> m_screenManager;
  Ref<AudioManager> m_audio;
  COMPONENT(UITooExpensivePopup, Screen,
            FIELDS(titleLabel, picture, sum, getMore) INJECTED(m_userData, m_model, m_mall, m_screenManager, m_audio)
                CALLS(GetMore))
};
