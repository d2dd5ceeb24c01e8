#include "game/ui/monsters/MonsterRecolorWindow/UIMonsterRecolorWindow.h"

#include "game/base/AudioManager.h"
#include "game/base/DataKeys.h"
#include "game/base/GameEvents.h"
#include "game/data/LocalizationManager.h"

Task<> UIMonsterRecolorWindow::OnOpen() {
  buttons->SetActive(false);
  failure->SetActive(false);
  m_audio->Prepare({"Recolor_start", "Recolor_end"});
  m_rolling = Begin();
  return DoneTask();
}

Task<> UIMonsterRecolorWindow::Begin() {
  Task<bool> coming = monster->SetMonster(m_model->SkinConfig, SpriteOrientation::FRONT);
  Task<> arrival = film->PlayToEnd("Come");
  co_await coming;
  co_await arrival;
  co_await ReRoll();
}

void UIMonsterRecolorWindow::AgainOnClick() {
  if (price->CanPay()) m_rolling = ReRoll();
}

Task<> UIMonsterRecolorWindow::ReRoll() {
  constexpr float musicRests = 3;
  buttons->SetActive(false);
  failure->SetActive(false);
  m_audio->PlayOneShot("Recolor_start");
  m_audio->FadeOutMusic(musicRests);
  monster->AnimateMonster("Recolor");
  Task<std::optional<GeneratedChromaOption>> asking =
      m_recolorService->RecolorMonster(m_model->ChromaOption, m_model->MonsterData, *m_model->FamilySkinDef);
  co_await film->PlayToEnd("Roll");
  film->Play("Wait");  // is played until the answer has come
  std::optional<GeneratedChromaOption> option = co_await asking;
  if (option) ApplyOption(*option);
  film->Play(option ? "Reveal" : "Come", 0, option ? 0 : 1);
  if (option) {
    m_audio->PlayOneShot("Recolor_end", 4);
    if (monster->monsterView()) monster->monsterView()->Do(MonsterMotion::Cheer);
    co_await Seconds(1);
  }
  ShowButtons(option.has_value());
  if (option && m_model->Callback) m_model->Callback();
}

void UIMonsterRecolorWindow::ApplyOption(const GeneratedChromaOption& option) {
  m_model->SkinConfig.SelectedChromaOption = m_model->ChromaOption;
  m_model->SkinConfig.chromaIndex = option.chromaIndex;
  m_model->SkinConfig.ApplyChromaOption(option);
  monster->SetMonster(m_model->SkinConfig, SpriteOrientation::FRONT).Forget();
}

void UIMonsterRecolorWindow::ShowButtons(bool hasNewColours) {
  buttons->SetActive(true);
  failure->SetActive(!hasNewColours);
  keep->SetText(GetLocalizedValue(hasNewColours ? "monster_keep_colours" : "dialog_ok"));
  price->Show(PlayfabKeys::CURRENCY_NAME_RAINBOW_STONES, m_model->FamilySkinDef->ColorReRollPrice);
}

void UIMonsterRecolorWindow::OnClose() {
  m_rolling.Stop();
  monster->Hide();
  GameEvents().OnMonsterRecolorWindowEndedEvent();
}
