#include "game/ui/trainer/BodyLabScreen/UIBodyLabScreen.h"

#include "game/base/AudioManager.h"
#include "game/base/DataKeys.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/layer/Toasts.h"

Task<> UIBodyLabScreen::OnOpen() {
  WornLook look = StoredLook();
  if (std::optional<Skin> wanted = std::exchange(m_wanted, {})) {
    look = LookAs(wanted->gender);
    wanted->hairId = look.Skin.hairId;  // the player may have been to the hair salon meanwhile
    wanted->eyebrowsId = look.Skin.eyebrowsId;
    look.Skin = *wanted;
  }
  Task<> dressing = panel().Begin(look);
  SetUpApplyButton();
  return dressing;
}

void UIBodyLabScreen::OnClose() {
  if (GoesForMoney()) m_wanted = panel().look().Skin;
}

void UIBodyLabScreen::Choose(const TrainerPiece& piece) {
  DressingScreen::Choose(piece);
  SetUpApplyButton();
}

void UIBodyLabScreen::SetUpApplyButton(bool isBusy) {
  m_applyButton->SetSprite(IsChanged() && !isBusy ? ready : idle);
  m_applyButton_Text->SetActive(!isBusy);
  m_applyButtonLoadingEffect->SetActive(isBusy);
  price->object->SetActive(!isBusy);
  price->Show(PlayfabKeys::CURRENCY_NAME_GEMS, m_userData->TotalBodyChanges == 0 ? 0 : GEMS_PRICE);
}

void UIBodyLabScreen::OnOkButtonClicked() {
  if (!IsChanged()) return UISystem::ShowToast(GetLocalizedValue("bodylab_no_changes_to_apply"));
  if (!price->CanPay()) return;
  bool isFirst = m_userData->TotalBodyChanges == 0;
  std::string message = GetLocalizedValue(isFirst ? "bodylab_first_time_confirmation" : "bodylab_confirmation");
  if (panel().look().Skin.gender != m_userData->CharacterConfig.Skin.gender)
    message += "\n\n" + GetLocalizedValue("bodylab_gender_change_warning");
  m_dialogController->ShowDialog(GetLocalizedValue("bodylab_confirm_title"), message,
                                 [self = Ref<UIBodyLabScreen>(this)](bool ok, Ref<IScreen> dialog) {
                                   if (self && ok) return self->Purchase(dialog).Forget();
                                   dialog->Close().Forget();
                                 });
}

Task<> UIBodyLabScreen::Purchase(Ref<IScreen> dialog) {
  co_await dialog->Close();
  SetUpApplyButton(true);
  const Skin& skin = panel().look().Skin;
  BodyChange change{skin.skinColorIndex, skin.eyesId, skin.eyesColorIndex, skin.mouthId, skin.gender};
  Task<> buying = m_bodyLabService->PurchaseBodyChange(change);
  co_await m_userInteractionBlocking->BlockUserInteractionWhile(key(), buying, [](std::exception_ptr) {});
  SetUpApplyButton();
  if (!buying.Succeeded() && IsChanged()) co_return UISystem::ShowToast(GetLocalizedValue("body_lab_error"));
  panel().Celebrate();
  m_audio->PlayOneShot("HairSalonPurchase");
}
