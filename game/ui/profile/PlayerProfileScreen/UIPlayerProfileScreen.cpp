#include "game/ui/profile/PlayerProfileScreen/UIPlayerProfileScreen.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "game/base/DataUtils.h"
#include "game/data/GameDataLookups.h"
#include "game/data/LocalizationManager.h"

namespace {
std::string RaceNameOf(const MonsterData& monster) {
  const MonsterDef* race = Tables().MonsterDefs[monster.monsterRaceID];
  return race ? race->name : "";
}

/// Other players' monsters may have no skin stored. Then they wear that of their race.
MonsterSkinData SkinOf(const MonsterData& monster) {
  return monster.SelectedSkinData.monsterRaceId.empty() ? MonsterSkinData(monster.monsterRaceID) : monster.SelectedSkinData;
}
}  // namespace

void UIPlayerProfileScreen::OnAwake() {
  m_userData->OnUserdDataChangedEvent.Connect(this, [this] {
    if (ShowingLocalplayerProfile()) userNameText->SetPlain(m_userData->DisplayName());
  });
}

/// Doesn't wait for the backend, so that the screen opens at once, and the player can leave it.
Task<> UIPlayerProfileScreen::OnOpen() {
  if (m_model->playerId.empty()) m_model->playerId = m_userData->PlayerId;
  Task<std::optional<UIPlayerProfileData>> asked = std::exchange(m_model->Task, {});
  if (asked.Done() && !asked.Succeeded()) asked = m_profiles->RetrievePlayerProfile(m_model->playerId);
  Show(m_newest.Begin(), std::move(asked)).Forget();
  return DoneTask();
}

void UIPlayerProfileScreen::OnClose() { m_model->playerId.clear(); }

void UIPlayerProfileScreen::Retry() { Show(m_newest.Begin(), m_profiles->RetrievePlayerProfile(m_model->playerId)).Forget(); }

/// Shows one of these objects, and hides the others. The figures belong to m_content.
void UIPlayerProfileScreen::ShowState(const Object* shown) {
  for (Object* each : {loadingSpinner.Get(), m_failed.Get(), m_content.Get()}) each->SetActive(each == shown);
  m_figures->SetActive(shown == m_content.Get());
  editTrainerButton->SetActive(shown == m_content.Get() && ShowingLocalplayerProfile());
}

Task<> UIPlayerProfileScreen::Show(Latest::Ticket newest, Task<std::optional<UIPlayerProfileData>> asking) {
  ShowState(loadingSpinner.Get());
  std::optional<UIPlayerProfileData> profile = co_await asking;
  if (!newest) co_return;
  if (!profile) co_return ShowState(m_failed.Get());
  m_shown = std::move(*profile);
  ShowState(m_content.Get());
  FillUserStats();
  FillMonsters();
  m_turn->Face();
  ShowTrainer(newest).Forget();
  ShowCompanion(newest).Forget();
}

void UIPlayerProfileScreen::FillUserStats() {
  m_rename->SetActive(ShowingLocalplayerProfile());
  avatarProfilePictureImage->Show(m_shown.playerId);
  userNameText->SetPlain(m_shown.userName);
  m_rank->Show(m_shown.fame);
  lastSeasonFameText->SetText(FormatNumber(m_shown.fameOnPreviousSeason, "#,0", ' '));
  highestFameText->SetText(FormatNumber(m_shown.highestFame, "#,0", ' '));
  totalBattlesText->SetText(FormatNumber(m_shown.wins + m_shown.loses, "#,0", ' '));
  std::optional<DateTime> since = DateTime::Parse(m_shown.profileCreationDate);
  accountCreationDate->SetText(since ? GetLocalizedValueFormat("profile_since", since->DeviceText("yMMMM")) : "");
  auto skins = std::ranges::count(GameDataManager::Instance().MonsterSkinDefs, false,
                                  [](const Asset<FamilySkinDef>& family) { return family->IsBaseSkin; });
  amountMonstersText->SetText(FormatText("{0} / {1}", m_shown.amountOfMonstersCollected, Tables().MonsterDefs.Count()));
  amountSkinsText->SetText(FormatText("{0} / {1}", m_shown.amountOfSkinsCollected, skins));
}

void UIPlayerProfileScreen::FillMonsters() {
  if (const std::optional<MonsterUsage>& best = m_shown.highestWinRateMonster; best && best->usageCount.win > 0)
    m_bestWinRate->Show(RaceNameOf(*best->monsterData), GetLocalizedValueFormat("percent", int(best->GetWinRate() * 100)),
                        MonsterSkinData(best->monsterData->monsterRaceID));
  else
    m_bestWinRate->ShowNone();
  if (const std::optional<MonsterUsage>& used = m_shown.mostUsedMonster; used && used->GetTotalTimesUsed() > 0)
    m_mostUsed->Show(RaceNameOf(*used->monsterData),
                     GetLocalizedValueFormat("PlayerProfileMostUsedBattles", used->GetTotalTimesUsed()),
                     MonsterSkinData(used->monsterData->monsterRaceID));
  else
    m_mostUsed->ShowNone();
  const std::shared_ptr<MonsterData>& favourite = m_shown.favoriteMonster;
  if (!favourite) return m_favourite->ShowNone();
  std::string race = RaceNameOf(*favourite), name = favourite->nickName;
  bool isNamed = IsAValidNickname(name) && name != race;
  m_favourite->Show(isNamed ? name : race, isNamed ? race : "", SkinOf(*favourite));
}

Task<> UIPlayerProfileScreen::ShowTrainer(Latest::Ticket newest) {
  co_await m_character->Initialize(m_shown.skin, m_shown.outfit);
  if (!newest) co_return;
  m_frame->MakeRoomFor(*m_character->object);
  m_character->PlayAnimation("BattleIntro");
}

Task<> UIPlayerProfileScreen::ShowCompanion(Latest::Ticket newest) {
  constexpr Vec2 largest{2.3f, 1.9f};  // in metres
  for (Object* before : m_companion->Children()) world().Destroy(before);
  std::shared_ptr<MonsterData> favourite = m_shown.favoriteMonster;
  if (!favourite) co_return;
  Ref<MonsterView> monster = co_await MonsterView::Create(SkinOf(*favourite), m_companion);
  if (!monster) co_return;
  if (!newest) co_return world().Destroy(monster->object);
  monster->SetOrientation(SpriteOrientation::FRONT);
  monster->ShowSprite();
  Box bounds = monster->object->Find("Sprite")->Get<SpriteRenderer>()->localBounds();
  float size = std::min({1.f, largest.x / bounds.size().x, largest.y / bounds.size().y});
  monster->ScaleAbsolute(size);
  monster->object->transform.SetLocalPosition({-bounds.low.x * size, 0, 0});
}

void UIPlayerProfileScreen::OnTrainerClicked() {
  if (ShowingLocalplayerProfile())
    m_screenManager->GoToScreen("/WardrobeScreen").Forget();
  else
    m_character->PlayAnimation("BattleIntro");
}
