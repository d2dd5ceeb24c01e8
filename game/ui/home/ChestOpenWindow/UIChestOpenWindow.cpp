#include "game/ui/home/ChestOpenWindow/UIChestOpenWindow.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/FromText.h"
#include "engine/base/Log.h"
#include "engine/base/Threads.h"
#include "engine/objects/World.h"
#include "game/base/AudioManager.h"
#include "game/base/GameConfig.h"
#include "game/base/GameEvents.h"
#include "game/data/GameDataManager.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MonsterHeads.h"
#include "game/ui/framework/layer/Toasts.h"

namespace {
constexpr int surpriseEgg = 4;  // a monster in a chest looks like this egg until it hatches

ChestType TypeOf(const ChestDef& chest) {
  ChestType type = ChestType::Battle;
  if (std::string wrong = FromText(chest.chestType, type); !wrong.empty()) LogWarning("Chest {}: {}", chest.id, wrong);
  return type;
}

/// How many seconds the chest trembles. Better chests take longer.
float SuspenseOf(ChestType type) {
  switch (type) {
    case ChestType::Battle: return 1.2f;
    case ChestType::Shop_Mega: return 2;
    default: return 0.5f;
  }
}

/// Whether the garment has a look for this gender.
bool CanBeWorn(const std::string& id, Gender gender) {
  auto& visuals = GameDataManager::Instance().TrainerVisualDefs;
  auto visual = std::ranges::find(visuals, id, [](auto& def) { return def->Id; });
  if (visual == visuals.end()) {
    LogError("[UIChestOpenWindow] - cannot find TrainerVisualDef for the item {}", id);
    return false;
  }
  return (*visual)->gender == gender;
}
}  // namespace

// --- From the chest to its contents ---

Task<> UIChestOpenWindow::OnOpen() {
  m_moment = Moment::Opening;
  m_success = false;
  m_toHatch.reset();
  m_callback = std::exchange(m_model->Callback, {});
  m_rewards.clear();
  m_contents.reset();
  m_opening = {};
  m_RewardPanel->SetActive(false);
  m_hint->SetActive(false);
  m_SummaryPanelRoot->SetActive(false);
  GameEvents().OnChestOpenWindowStartedEvent();
  GameEvents().OnRewardsWindowStartedEvent();
  m_audio->FadeOutMusic(1.5f, 0.1f, false);
  Present().Forget();
  return DoneTask();
}

Task<> UIChestOpenWindow::Present() {
  try {
    m_film = PlayFilm();
    co_await m_film;
    co_return;
  } catch (const ::Ended&) {
    throw;
  } catch (const std::exception& failure) {
    LogError("A chest can't be shown as it should: {}", failure.what());
  }
  m_contents ? ShowSummary() : TriggerClose();
}

Task<> UIChestOpenWindow::PlayFilm() {
  Task<Contents> opening = OpenChest();
  SetUpModel(co_await GetPrefabForChest(m_model->ChestData->ChestDef->sprite));
  m_contents = co_await opening;
  if (!m_contents) co_return TriggerClose();
  FillRewards(*m_contents);
  PrepareSummary(m_rewards.size());
  if (m_chest) {
    m_chest->PlayReadyToOpenAnimation();
    co_await Next(m_chest->OnOpenAnimationEnded);
  }
  m_bgAudio = m_audio->PlayLoop("ChestOpenLoop");
  if (m_bgAudio) m_bgAudio->group = m_audio->SoundGroup();  // the music's volume is low now, so this counts as a sound
  co_await ShowNextReward();
}

void UIChestOpenWindow::SetUpModel(const Template& model) {
  const ChestDef& def = *m_model->ChestData->ChestDef;
  if (!model) return LogError("There is no model of the chest {}", def.sprite);
  m_chest = world().Instantiate(model, m_chestPivot.Get())->Get<ChestController>();
  Ref<Object> originator = m_model->Originator;
  m_chest->Begin(originator ? originator->transform.position() : object->transform.position(), SuspenseOf(TypeOf(def)));
}

/// Null if the chest couldn't be opened.
Task<std::shared_ptr<const OpenChestProcessedResult>> UIChestOpenWindow::OpenChest() {
  std::shared_ptr<const ChestData> chest = m_model->ChestData;
  ChestType type = TypeOf(*chest->ChestDef);
  if (type == ChestType::ad) co_return m_model->OpenChestProcessedResult;
  Ref<Object> originator = m_model->Originator;
  Vec3 position = originator ? originator->transform.position() : object->transform.position();
  ContainerState state = chest->GetCurrentState();
  if (ChestCanBeOpenedWithoutUnlockTime(type) || state == ContainerState::Unlocked)
    m_opening = m_openChestService->OpenUnlockedChest(chest, position);
  else if (state == ContainerState::Unlocking)
    m_opening = m_openChestService->AccelerateLockedChest(chest, position);
  else
    co_return nullptr;
  OpenChestReply reply = co_await m_opening;
  if (!reply.Is(OpenChestResultCode::OPENED)) UISystem::ShowToast(GetLocalizedValue(ExcuseFor(reply)));
  co_return reply.contents;
}

void UIChestOpenWindow::FillRewards(const OpenChestProcessedResult& contents) {
  using enum ChestReward::Kind;
  if (contents.Gold > 0) m_rewards.push_back({Gold, contents.Gold});
  if (contents.Gems > 0) m_rewards.push_back({Gems, contents.Gems});
  if (contents.RainbowStones > 0) m_rewards.push_back({RainbowStones, contents.RainbowStones});
  if (contents.Monster) {
    const EggDef* egg = Tables().EggDefs[surpriseEgg];
    m_rewards.push_back({Egg, 0, egg ? GetLocalizedValue(egg->Name) : "", "egg_rare"});
    HatchAfterwards(*contents.Monster);
  } else if (contents.Egg) {
    m_rewards.push_back({Egg, 0, GetLocalizedValue(contents.Egg->Name), contents.Egg->EggDef->Sprite});
  }
  if (contents.Clothes)
    for (const std::string& id : *contents.Clothes)
      if (CanBeWorn(id, m_userData->CharacterConfig.Skin.gender)) m_rewards.push_back({Clothes, 0, id});
  if (contents.Candy)
    for (auto& [monster, amount] : *contents.Candy) m_rewards.push_back({Candy, amount, monster});
}

/// Keeps the monster until this window has closed. Then it hatches, and only afterwards the window's callback is called.
void UIChestOpenWindow::HatchAfterwards(const MonsterData& monster) {
  ItemInstanceData item;
  item.ItemClass = "Monster";
  item.ItemId = GameConfig::MONSTER_ID_PREFIX + monster.monsterRaceID.text();
  item.ItemInstanceId = monster.monsterUID;
  m_toHatch = std::move(item);
}

Task<> UIChestOpenWindow::Hatch(ItemInstanceData monster, std::function<void(bool)> callback) {
  auto hatched = std::make_shared<OpenEggResult>();
  hatched->success = true;
  hatched->Monster = std::move(monster);
  Task<> ended = Next(GameEvents().OnEggWindowEndedWithoutFadeOutEvent);
  m_gameUIFacade->OpenEggHatchWindow(nullptr, DoneTask(std::shared_ptr<const OpenEggResult>(hatched)), false);
  co_await ended;
  if (callback) callback(true);
}

// --- One reward after the other ---

Task<> UIChestOpenWindow::ShowNextReward() {
  m_isRewardThere = false;
  m_moment = Moment::Opening;
  m_hint->SetActive(false);
  bool isShown = false;
  while (!isShown && !m_rewards.empty()) {
    ChestReward reward = m_rewards.back();
    m_rewards.pop_back();
    isShown = co_await TryShowing(std::move(reward));
    if (!isShown) LogError("Error processing chest reward. Skipping.");
  }
  if (!isShown) co_return ShowSummary();
  if (m_chest) {
    m_chest->ShowCount(int(m_rewards.size()));
    m_chest->PlayJumpAnimation().Forget();
  }
  FlyIn();
}

Task<bool> UIChestOpenWindow::TryShowing(ChestReward reward) {
  bool isShown = false;
  try {
    isShown = co_await ShowReward(std::move(reward));
  } catch (const ::Ended&) {
    throw;
  } catch (const std::exception& failure) {
    LogError("[UIChestOpenWindow] - {}", failure.what());
  }
  co_return isShown;
}

Task<bool> UIChestOpenWindow::ShowReward(ChestReward reward) {
  m_ProgressBar->object->SetActive(false);
  m_MonsterFacePanel->SetActive(false);
  m_RewardImage->SetEnabled(true);
  m_LevelText->SetText("");
  using enum ChestReward::Kind;
  std::string amount = "+" + FormatNumber(reward.amount, "#,0", ' ');
  switch (reward.kind) {
    case Gold: ShowPicture(m_goldSprite, amount, GetLocalizedValue("currency_name_gold"), "GoldReward"); break;
    case Gems: ShowPicture(m_gemsSprite, amount, GetLocalizedValue("currency_name_gems"), "GemReward"); break;
    case RainbowStones:
      ShowPicture(m_rainbowStoneSprite, amount, GetLocalizedValue("currency_name_rainbowStones"), "RbStoneReward");
      break;
    case Egg: ShowPicture(GetSpriteForEgg(reward.picture), GetLocalizedValue("reward_new"), reward.id, "EggReward"); break;
    case Clothes: {
      bool isShown = co_await ShowClothes(std::move(reward.id));
      co_return isShown;
    }
    case Candy: {
      bool isShown = co_await ShowCandy(std::move(reward));
      co_return isShown;
    }
  }
  co_return true;
}

void UIChestOpenWindow::ShowPicture(const Asset<Sprite>& picture, const std::string& amount, const std::string& name,
                                    const char* sound) {
  m_RewardImage->SetSprite(picture);
  m_amountText->SetText(amount);
  m_nameText->SetText(name);
  AudioManager::Instance().PlayOneShot(sound);
  AddToSummary(picture, amount);
}

Task<bool> UIChestOpenWindow::ShowClothes(std::string id) {
  Icon thumbnail = co_await GetThumbnailForClothing(id);
  ShowPicture(thumbnail ? thumbnail : m_clothesSprite, GetLocalizedValue("reward_new"), GetLocalizedValue(id), "GarmentReward");
  co_return true;
}

Task<bool> UIChestOpenWindow::ShowCandy(ChestReward reward) {
  std::shared_ptr<MonsterData> monster = m_userData->FindMonster(reward.id);
  const MonsterDef* def = monster ? Tables().MonsterDefs[monster->monsterRaceID] : nullptr;
  if (!def) co_return false;
  std::string name = def->name;
  const CurveData& curve = CurveAt(Tables().MonsterLevelUpCurves, def->levelUpCurve);
  int gathered = int(MonsterData::GetCandyForCurrentLevel(monster->level, monster->totalCandy, curve));
  m_ProgressBar->Initialize(gathered - reward.amount, int(curve[monster->level + 1]), true, true);
  if (size_t(monster->level) < curve.values.size()) {  // this isn't the highest level
    m_ProgressBar->object->SetActive(true);
    m_ProgressBar->AddValue(reward.amount, 0.95f, 0.75f);
  }
  Icon head = co_await GetMonsterHead(monster->SelectedSkinData);
  ShowPicture(head, FormatText("+{0} {1}", reward.amount, GetLocalizedValue("EXP")), name, "ExpReward");
  m_RewardImage->SetEnabled(false);
  m_MonsterFaceImage->SetSprite(head);
  m_MonsterFacePanel->SetActive(true);
  m_LevelText->SetText(std::to_string(monster->level));
  co_return true;
}

void UIChestOpenWindow::FlyIn() {
  m_moment = Moment::Reward;
  Ref<Object> panel = m_RewardPanel;
  Ref<CanvasGroup> group = panel->Get<CanvasGroup>();
  panel->SetActive(true);
  Vec2 start = m_chestPivot->rect()->position() + Vec2(m_summaryCount > 1 ? -420 : 0, -80), end = m_RewardPanelPosOffset;
  panel->rect()->SetPosition(start);
  panel->transform.SetLocalScale(0.1f);
  group->SetAlpha(0);
  auto fly = [&](float from, float to, float seconds, Tween::Step step) {
    return m_flight.emplace_back(*this, from, to, seconds, std::move(step)).SetEase(Ease::InOutExpo);
  };
  m_flight.clear();
  fly(start.y, end.y, 0.7f, [=](float y) { panel->rect()->SetPosition({panel->rect()->position().x, y}); });
  fly(0.1f, 1, 0.55f, [=](float scale) { panel->transform.SetLocalScale(scale); });
  fly(0, 1, 0.6f, [=](float alpha) { group->SetAlpha(alpha); });
  fly(start.x, end.x, 0.8f, [=](float x) {
    panel->rect()->SetPosition({x, panel->rect()->position().y});
  }).Then([this] {
    m_isRewardThere = true;
    m_hint->SetActive(true);
  });
}

// --- All of it, and the end ---

/// Uses one line, or two that are about as long.
void UIChestOpenWindow::PrepareSummary(size_t rewards) {
  constexpr size_t longestLine = 5;
  m_summaryCount = 0;
  m_summaryLine = rewards <= longestLine ? longestLine : std::min((rewards + 1) / 2, longestLine);
  for (Object* line : m_summaryTiles->Children()) {
    line->SetActive(false);
    for (Object* tile : line->Children()) tile->SetActive(false);
  }
}

void UIChestOpenWindow::AddToSummary(const Asset<Sprite>& picture, const std::string& text) {
  Object* line = m_summaryTiles->Child(m_summaryCount / m_summaryLine);
  Object* tile = line ? line->Child(m_summaryCount % m_summaryLine) : nullptr;
  m_summaryCount++;
  if (!tile) return;
  tile->Find("Picture")->Get<Image>()->SetSprite(picture);
  tile->Below<Label>(true)->SetText(text);
  line->SetActive(true);
  tile->SetActive(true);
}

void UIChestOpenWindow::ShowSummary() {
  m_moment = Moment::Summary;
  m_success = true;
  m_RewardPanel->SetActive(false);
  if (m_chest) world().Destroy(m_chest->object);
  m_SummaryPanelRoot->SetActive(true);
}

void UIChestOpenWindow::OnPointerClick(const PointerEvent&) {
  if (m_moment == Moment::Summary) {
    TriggerClose();
  } else if (m_moment == Moment::Opening) {
    if (m_chest) m_chest->Hurry();
  } else if (m_isRewardThere) {
    m_film = ShowNextReward();
  } else {
    for (Tween& tween : m_flight) tween.SetDuration(0.1f);
  }
}

void UIChestOpenWindow::FadeAway(Source& loop) {
  constexpr float seconds = 0.4f;
  AudioManager::Instance().FadeOutAudioSource(&loop, seconds);
  Ref<Object> voice = loop.object;
  TheWorld().After(*voice, 2 * seconds, [voice] { TheWorld().Destroy(voice); });
}

void UIChestOpenWindow::OnClose() {
  if (m_moment == Moment::Closed) return;
  m_moment = Moment::Closed;
  m_film.Stop();
  if (!m_opening.Done()) PlayEffectsLater(m_opening, m_rewardEventQueue).Forget();
  m_flight.clear();
  if (m_chest) world().Destroy(m_chest->object);
  if (m_bgAudio) FadeAway(*m_bgAudio);
  m_audio->FadeInMusic(1.5f);
  Post(Ref<UIChestOpenWindow>(this), [](UIChestOpenWindow& window) { window.Finish(); });
}

Task<> UIChestOpenWindow::PlayEffectsLater(Task<OpenChestReply> opening, Ref<IRewardEventQueue> effects) {
  co_await opening;
  if (effects) effects->ProcessPendingPlayerDataEvents();
}

/// The window has closed, so the next one may open.
void UIChestOpenWindow::Finish() {
  std::function<void(bool)> callback = std::exchange(m_callback, {});
  if (m_toHatch && m_success) return Hatch(*std::exchange(m_toHatch, {}), std::move(callback)).Forget();
  if (callback) callback(m_success);
  GameEvents().OnRewardsWindowEndedEvent();
  GameEvents().TryShowingRateUsPopup();
}
