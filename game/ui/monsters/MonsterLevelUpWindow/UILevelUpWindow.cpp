#include "game/ui/monsters/MonsterLevelUpWindow/UILevelUpWindow.h"

#include <cmath>

#include "engine/animation/Tween.h"
#include "game/base/AudioManager.h"
#include "game/base/GameEvents.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MonsterGrowth.h"

Task<> UILevelUpWindow::OnOpen() {
  m_readyToClose = false;
  m_gains = 0;
  m_callback = std::exchange(m_model->Callback, {});
  goOn->SetText("");
  for (const Ref<Object>& row : {healthInfo, attrPointsInfo, styleInfo, failure}) row->SetActive(false);
  for (const Ref<Object>& row : skillInfos) row->SetActive(false);
  GameEvents().OnLevelUpWindowStartedEvent();
  m_audio->Prepare({"CandyFlies", "CandyEaten", "CandyFull", "ExpTick", "LevelUp"});
  m_presenting = Present();
  return DoneTask();
}

Task<> UILevelUpWindow::Present() {
  std::shared_ptr<MonsterData> grows = m_model->MonsterData;
  MonsterGrowth before(*grows);
  int newLevel = grows->level + 1;
  monsterName->SetPlain(NameOfMonster(*grows));
  level->SetText(LevelText(grows->level));
  level->SetColor({1, 1, 1, 1});
  candy->Initialize(before.candyNeeded, before.candyNeeded, true, false);
  PrepareNews(newLevel);
  Task<bool> levelling = m_levelUpMonsterService->LevelUpMonster(grows);
  Task<bool> coming = monster->SetMonster(grows->SelectedSkinData, SpriteOrientation::FRONT);
  Task<> arrival = film->PlayToEnd("Come");
  co_await coming;
  co_await arrival;

  candy->AddValue(-before.candyNeeded, 1, 0);
  film->Play("Feed");
  monster->AnimateMonster("Eat");
  co_await Eat(levelling);
  bool hasGrown = co_await levelling;
  if (monster->monsterView()) monster->monsterView()->Do(hasGrown ? MonsterMotion::Cheer : MonsterMotion::Mourn);
  if (hasGrown) {
    m_audio->PlayOneShot("CandyFull");
    m_audio->PlayOneShot("LevelUp", 1, true);
    film->Play("Rise");
    level->SetText(LevelText(newLevel));
    level->SetColor({1, 0.85f, 0.3f, 1});
    co_await Seconds(0.5f);
    co_await ShowGain(healthInfo, before.hp, m_model->HpDifference);
    co_await ShowGain(attrPointsInfo, before.points, m_model->AttributePointsDifference);
    for (const Ref<Object>& row : m_news) {
      Appear(row);
      co_await Seconds(0.5f);
    }
  } else {
    candy->Initialize(before.candyNeeded, before.candyNeeded, false, false);
    film->Play("Come", 0, 1);
    failure->SetActive(true);
  }
  goOn->SetText(GetLocalizedValue("monster_tap"));
  m_readyToClose = true;
  if (m_callback) std::exchange(m_callback, {})(hasGrown);
}

/// The monster eats at least twice, and goes on until the answer has come.
Task<> UILevelUpWindow::Eat(Task<bool> levelling) {
  constexpr float mouthful = 0.56f;
  m_audio->PlayOneShot("CandyFlies");
  for (int eaten = 0; eaten < 2 || !levelling.Done(); eaten++) {
    m_audio->PlayOneShot("CandyEaten");
    co_await Seconds(mouthful);
  }
}

/// The sound's pitch rises with each row.
void UILevelUpWindow::Appear(const Ref<Object>& row) {
  row->SetActive(true);
  m_audio->Play("ExpTick", object, 1, std::pow(1.06f, 2.f * float(m_gains++)));
}

Task<> UILevelUpWindow::ShowGain(Ref<Object> row, int before, int gain) {
  Ref<Label> value = row->Find("Value")->Get<Label>();
  value->SetText(std::to_string(before));
  row->Find("Increment")->Get<Label>()->SetText("+" + std::to_string(gain));
  Appear(row);
  co_await Seconds(0.45f);
  Tween counting(*this, float(before), float(before + gain), 0.35f,
                 [value](float now) { value->SetText(std::to_string(int(std::ceil(now)))); });
  co_await counting.Finished();
}

void UILevelUpWindow::PrepareNews(int newLevel) {
  m_news.clear();
  auto isNew = [&](const auto& def) {
    return def.MonsterRaceID == m_model->MonsterData->monsterRaceID && def.MinLevel == newLevel;
  };
  std::vector<int> skills;
  for (const MonsterSkillDef& def : Tables().MonsterSkillDefs)
    if (isNew(def)) skills.push_back(def.SkillId);
  // In the tutorial the skills are introduced one by one, even if the race already has more.
  if (m_userData->tutorialStep == TutorialStep::LEVEL_UP) skills = {m_model->MonsterData->GetSkill(1)};
  for (int id : skills) {
    const SkillDef* skill = Tables().SkillDefs[id];
    if (!skill || m_news.size() == skillInfos.size()) continue;
    const Ref<Object>& row = skillInfos[m_news.size()];
    row->Find("SkillName")->Get<Label>()->SetText(GetLocalizedValue(skill->localizedName));
    SetImageWithSkillIcon_BySkillId_Async(row->Find("SkillIcon")->Get<Image>(), id).Forget();
    m_news.push_back(row);
  }
  if (auto style = std::ranges::find_if(Tables().StyleLearningDefs, isNew); style != Tables().StyleLearningDefs.end()) {
    styleInfo->Find("StyleName")->Get<Label>()->SetText(GetLocalizedValue(Tables().BattleStyleDefs[style->StyleId]->displayName));
    styleInfo->Find("StyleIcon")->Get<Image>()->SetSprite(GetSpriteForStyle(style->StyleId));
    m_news.push_back(styleInfo);
  }
}

void UILevelUpWindow::OnPointerClick(const PointerEvent&) {
  if (m_readyToClose) TriggerClose();
}

void UILevelUpWindow::OnClose() {
  m_presenting.Stop();
  monster->Hide();
  GameEvents().OnLevelUpWindowEndedEvent();
}
