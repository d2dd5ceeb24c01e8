#pragma once
#include "game/base/AudioManager.h"
#include "game/contracts/ITrainerServices.h"
#include "game/ui/framework/layer/GenericDialog.h"
#include "game/ui/trainer/dressing/DressingScreen.h"

/// Changes the trainer's body. The first time is free, and later it costs gems.
class UIBodyLabScreen : public DressingScreen {
 public:
  static constexpr int GEMS_PRICE = 500;
  void Choose(const TrainerPiece& piece) override;
  void OnOkButtonClicked();

 protected:
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  void SetUpApplyButton(bool isBusy = false);
  bool IsChanged() const { return !(panel().look().Skin == m_userData->CharacterConfig.Skin); }
  Task<> Purchase(Ref<IScreen> dialog);

  std::optional<Skin> m_wanted;  // was chosen when the player went to get more gems
  Ref<Image> m_applyButton;
  Ref<Object> m_applyButton_Text, m_applyButtonLoadingEffect;
  Ref<UIPriceTag> price;
  Asset<Sprite> ready, idle;  // the button's pictures; the second is used if nothing has changed
  Ref<IBodyLabService> m_bodyLabService;
  Ref<GenericDialogController> m_dialogController;
  Ref<IUserInteractionBlocking> m_userInteractionBlocking;
  Ref<AudioManager> m_audio;
  COMPONENT(UIBodyLabScreen, DressingScreen,
            FIELDS(m_applyButton, m_applyButton_Text, m_applyButtonLoadingEffect, price, ready, idle)
                INJECTED(m_bodyLabService, m_dialogController, m_userInteractionBlocking, m_audio) CALLS(OnOkButtonClicked))
};
