#include <limits>

#include "engine/base/Log.h"
#include "game/app/storm/StormTest.h"
#include "game/base/DataKeys.h"
#include "game/data/PlayerInventory.h"
#include "game/data/PlayerTeams.h"
#include "game/ui/common/counters/UICurrencyCounter.h"
#include "game/ui/shop/goods/UIElement.h"
#include "localworld/battles/Combatant.h"

namespace {
/// Describes how far a monster has grown.
std::string Grown(const MonsterData& monster) {
  std::string text = fmt::format("race {} level {} skills", monster.monsterRaceID, monster.level);
  for (int skill : monster.learnedSkills) text += fmt::format(" {}", skill);
  for (auto& [skin, options] : monster.skinGeneratedChromas)
    for (auto& option : options) text += option ? fmt::format(" {} {}", skin, option->chromaIndex) : " -";
  return text;
}

/// Describes which skills, style and look a monster has chosen.
std::string Equipped(const MonsterData& monster) {
  std::string text =
      fmt::format("race {} {} level {} style {}:", monster.monsterRaceID, monster.nickName, monster.level, monster.styleID);
  for (int slot = 0; slot < 4; slot++) text += fmt::format(" {}", monster.GetSkill(slot));
  for (auto& [attribute, level] : monster.attributeLevels) text += fmt::format(" {}={}", NameOf(attribute), level.baseValue);
  text += fmt::format(" {} {}:", monster.SelectedSkinData.skinId, monster.SelectedSkinData.chromaIndex);
  for (int colour : monster.SelectedSkinData.ColorIndices) text += std::to_string(colour);
  return text;
}
}  // namespace

namespace {
constexpr double patience = 65;         // in seconds; a request may take 60
constexpr double payingPatience = 300;  // the phone's store may take 180, and requests follow; a message tells the player

bool IsSpinner(const Object& object) {
  auto* image = object.Get<Image>();
  return image && image->sprite().address() == "effects/spinner";
}
}  // namespace

/// Fails if a sign that something is loading turns for too long.
void StormTest::ExpectEndOfWaits() {
  std::vector<Wait> turning;
  for (const SeenObject& seen : SeenObjects("Ring")) {
    if (!IsSpinner(*seen.object)) continue;
    auto known = std::ranges::find(waits, Ref(seen.object), &Wait::first);
    double began = known == waits.end() ? lastLook : known->second;
    double limit = seen.object->Above<UIElement>() ? payingPatience : patience;
    bool isTooLong = lastLook > began + limit;
    if (isTooLong) ADD_FAILURE() << "for " << limit << " seconds this turns: " << PathOf(*seen.object);
    turning.emplace_back(seen.object, isTooLong ? lastLook : began);
  }
  waits = std::move(turning);
}

/// Fails if for more than a minute there is no alert, and nothing that can be tapped.
void StormTest::ExpectAWayOn() {
  double now = Time().real, sinceLook = now - lastLook;
  if (sinceLook < 1) return;
  lastLook = now;
  bool hasSlept = sinceLook > 5;
  bool isGuideTalking = !SeenObjects("Bubble/GoOn").empty();  // then the player can tap anywhere
  if (hasSlept) waits.clear();
  ExpectEndOfWaits();
  bool isChoice = isGuideTalking || !WaitingAlerts().empty() || std::ranges::any_of(SeenObjects(), CanBeTapped);
  if (hasSlept || isChoice) lastChoice = now;
  if (now < lastChoice + patience) return;
  ADD_FAILURE() << "for " << patience << " seconds there is nothing to do but to look at\n" << SeenTree();
  lastChoice = now;
}

/// Gives the player's id and teams. Empty if a damaged answer may have changed them.
std::string StormTest::Choices() {
  if (!ProjectContext::Exists() || IsGuided() || net->lastSpoilt >= startBegan) return {};
  UserData& user = *ProjectContext::Instance().injector().Get<UserData>();
  std::string text = user.PlayerId + " team " + std::to_string(user.SelectedTeamIndex);
  for (const std::shared_ptr<MonsterTeamData>& team : user.Teams)
    for (size_t i = 0; i < std::min<size_t>(team->monsterEntries.size(), MonsterTeamData::MAX_MONSTERS_PER_TEAM); i++)
      text += (i ? " " : "\n") + std::string(team->monsterEntries[i].MonsterUID);
  return text;
}

/// Compares the client's data with what the player has at the backend.
void StormTest::ExpectPossessions() {
  UserData& user = *ProjectContext::Instance().injector().Get<UserData>();
  LocalPlayer& player = Me();
  for (const char* currency : {"GC", "GS", "RS"}) EXPECT_EQ(user.Balance(currency), player.currencies[currency]) << currency;
  std::vector<std::string> owned, known;
  for (const ItemInstanceData& item : player.inventory)
    if (std::string_view("Monster Chest Egg Garment").find(item.ItemClass) != std::string_view::npos)
      owned.push_back(item.ItemInstanceId);
  for (auto& chest : user.Chests) known.push_back(chest->ItemInstanceId);
  for (auto& egg : user.Eggs) known.push_back(egg->ItemInstanceId);
  for (auto& monster : user.MonsterPool) known.push_back(monster->monsterUID);
  for (auto& garment : user.Inventory) known.push_back(garment->UID);
  std::ranges::sort(owned);
  std::ranges::sort(known);
  EXPECT_EQ(known, owned);
  for (const ItemInstanceData& item : player.inventory) {
    std::shared_ptr<MonsterData> shown = user.FindMonster(item.ItemInstanceId);
    if (shown) EXPECT_EQ(Grown(*shown), Grown(*ParseMonster(item, {})));
  }
}

/// Waits until all requests have ended, while nothing new fails, and then compares the data.
void StormTest::CompareBooks() {
  StormNet::Weather weather = std::exchange(net->weather, {});
  double blow = std::exchange(nextBlow, std::numeric_limits<double>::infinity());
  auto isInMenu = [] {
    return GameManager::Instance()->CurrentState() == GameStateTag::IN_MENU && MainMenuManager::DataRetrieved;
  };
  FramesUntil([] { return false; }, 60);
  bool isSettled = isInMenu();  // a menu that has just opened may still fetch something
  FramesUntil([] { return false; }, 10);
  if (isSettled && isInMenu() && !IsGuided() && WaitingAlerts().empty() && net->lastSpoilt < startBegan && !net->IsSilent()) {
    LogInfo("--- {:.1f} the books are compared", Time().real);
    ExpectPossessions();
  }
  net->weather = weather;
  nextBlow = blow + 60;
}

/// Checks that everything on the home screen can be tapped, and that it shows what the player has.
void StormTest::ExpectTheTruth() {
  for (const SeenObject& seen : SeenObjects())
    if (ReceiverOf(seen.object) == seen.object && !CanBeTapped(seen)) ADD_FAILURE() << seen.object->LogName() << " is covered";
  UserData& user = *ProjectContext::Instance().injector().Get<UserData>();
  LocalPlayer& player = Me();
  EXPECT_TRUE(FramesUntil([&] { return !user.saved.HasUnsent(); }, 120));
  EXPECT_EQ(SkinOf(player), user.CharacterConfig.Skin);
  EXPECT_EQ(OutfitOf(player, user.CharacterConfig.Skin.gender), *user.CharacterConfig.GetCurrentOutfit());
  auto isPaidFor = [&] { return Prefs().GetText("DeviceStorePaid").find(player.id) != std::string::npos; };
  bool isDelivered = FramesUntil([&] { return !isPaidFor(); }, 100);            // other accounts' orders wait for them
  if (nextBlow == 0) EXPECT_TRUE(isDelivered) << "paid, and never handed out";  // some orders are only granted at the next start
  for (auto [counter, currency] : {std::pair("Gold", "GC"), std::pair("Gems", "GS"), std::pair("Stones", "RS")}) {
    std::string balance = UICurrencyCounter::Format(player.currencies[currency]);
    auto shown = [&] { return client.world.Named(counter)->Find("Amount")->Get<Label>()->text(); };
    FramesUntil([&] { return shown() == balance; }, 10);  // waits until rewards have reached their counter
    EXPECT_EQ(shown(), balance) << counter;
  }
  EXPECT_EQ(player.data[PlayfabKeys::TEAMS].Value, user.GetPoolConfigDictionary()[PlayfabKeys::TEAMS]);
  EXPECT_EQ(player.data[PlayfabKeys::SELECTED_TEAM].Value, std::to_string(user.SelectedTeamIndex));
  std::array<std::shared_ptr<MonsterData>, MonsterTeamData::MAX_MONSTERS_PER_TEAM> shown = TeamMembers(user);
  MonsterTeamInBattle fighting = CombatantFor(player).team;
  for (size_t i = 0; i < shown.size(); i++)
    EXPECT_EQ(shown[i] ? Equipped(*shown[i]) : "", fighting.monsters[i] ? Equipped(*fighting.monsters[i]) : "") << "place " << i;
  ExpectPossessions();
}
