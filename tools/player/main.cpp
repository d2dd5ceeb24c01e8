// Fetches, repairs and prints the player's data, as the menu gets it.
//   player [--rename NAME] [--set NAME=VALUE]...      --rename: gives the first monster that nickname, and sends the teams
#include <fmt/core.h>

#include "engine/base/MainLoop.h"
#include "engine/base/Threads.h"
#include "engine/device/Prefs.h"
#include "game/backend/BackendServices.h"
#include "game/base/GameConfig.h"
#include "game/contracts/OnlineServiceFactory.h"
#include "game/data/LocalizationManager.h"
#include "game/data/SavedTextsUpload.h"
#include "game/data/TestGameData.h"
#include "game/data/UserDataParseService.h"

namespace {
void PrintMonsters(const UserData& player) {
  for (auto& monster : player.MonsterPool)
    fmt::print("monster {}: {} \"{}\", level {}, {} candy, skin {}\n", monster->monsterUID.text(),
               Tables().MonsterDefs[monster->monsterRaceID]->name, monster->nickName.text(), monster->level, monster->totalCandy,
               monster->selectedSkin);
  for (size_t i = 0; i < player.Teams.size(); i++) {
    fmt::print("team {}{}:", i + 1, int(i) == player.SelectedTeamIndex ? " (selected)" : "");
    for (const MonsterTeamEntry& entry : player.Teams[i]->monsterEntries)
      fmt::print(" \"{}\" {} [{} {} {} {}]", entry.nickName.text(), entry.MonsterUID.text(), entry.skillID1, entry.skillID2,
                 entry.skillID3, entry.skillID4);
    fmt::print("\n");
  }
}

void PrintContainers(const UserData& player) {
  for (auto& chest : player.Chests) {
    std::string_view state = NameOf(chest->GetCurrentState());
    fmt::print("chest {}: {}, {}", chest->ItemInstanceId, GetLocalizedValue(chest->Name), state);
    if (chest->GetCurrentState() == ContainerState::Unlocking)
      fmt::print(", {:.0f} s left, or {} gems", chest->GetTimeLeftToGetAnotherChest().TotalSeconds(),
                 chest->CalculateAcceleratePrice());
    fmt::print("\n");
  }
  for (auto& egg : player.Eggs)
    fmt::print("egg {}: {}, {}\n", egg->ItemInstanceId, GetLocalizedValue(egg->Name), NameOf(egg->GetCurrentState()));
}

void Print(const UserData& player) {
  fmt::print("player {} \"{}\", {} fame, tutorial {}\n", player.PlayerId, player.DisplayName(), player.Fame,
             NameOf(player.tutorialStep));
  fmt::print("{} gold, {} gems, {} rainbow stones\n", player.Gold(), player.Gems(), player.RainbowStones());
  PrintMonsters(player);
  PrintContainers(player);
  const Skin& skin = player.CharacterConfig.Skin;
  fmt::print("look: {}, hair \"{}\", wears", NameOf(skin.gender), skin.hairId.text());
  for (const std::string& garment : player.CharacterConfig.GetCurrentOutfit()->equippedClothes) fmt::print(" {}", garment);
  fmt::print("\n");
}

void AskForPlayer(GetPlayerCombinedInfoRequestParams& parameters) {
  parameters.GetPlayerProfile = parameters.GetPlayerStatistics = parameters.GetUserData = parameters.GetUserInventory = true;
  parameters.GetUserReadOnlyData = parameters.GetUserVirtualCurrency = true;
  parameters.ProfileConstraints = PlayerProfileViewConstraints{true, true, true, false};
}

void Rename(UserData& player, const std::string& name) {
  const std::string& uid = player.MonsterPool.at(0)->monsterUID;
  for (auto& team : player.Teams)
    for (MonsterTeamEntry& entry : team->monsterEntries)
      if (entry.MonsterUID == uid) entry.nickName = name;
}

Task<bool> Visit(Owner&, std::string newName) {
  UserData player;
  SavedTextsUpload uploads;
  UserDataParseService service;
  Injector injector("player");
  injector.Bind(&player);
  injector.BindRef(OnlineServiceHelper::Instance());
  injector.Inject(uploads);
  uploads.Initialize();

  OnlineAnswer<std::string> session = co_await OnlineServiceHelper::Instance()->ClientAuthenticate();
  if (!session) co_return false;
  player.BecomePlayer(OnlineServiceHelper::Instance()->PlayerInfo().PlayerId);
  player.SetDisplayName(OnlineServiceHelper::Instance()->PlayerInfo().DisplayName);
  GameDataManager::Instance().WillRequestDataEvent.Connect(player, AskForPlayer);
  OnlineAnswer<GetPlayerCombinedInfoResultData> answer = co_await GameDataManager::Instance().ClientStartRequestingData();
  if (!answer) co_return false;
  service.Parse(player, answer.result);
  Print(player);
  if (newName.empty()) co_return true;

  Rename(player, newName);
  player.SaveTeams();
  co_await Until([&] { return !player.saved.HasUnsent(); }, 1000);
  fmt::print("renamed to \"{}\"\n", newName);
  co_return !player.saved.HasUnsent();
}
}  // namespace

int main(int argc, char** argv) {
  OnMainThread();
  GameConfig::BACKEND_ADDRESS = "http://127.0.0.1:8100";
  std::string newName, wrong;
  for (int i = 1; i + 1 < argc; i += 2) {
    std::string_view word = argv[i];
    if (word == "--rename") newName = argv[i + 1];
    if (word == "--set") wrong = GameConfig::Set(argv[i + 1]);
  }
  if (argc % 2 == 0 || !wrong.empty()) {
    fmt::print(stderr, "player [--rename NAME] [--set NAME=VALUE]...  {}\n", wrong);
    return 2;
  }
  OfferBackendServices();
  TestGameData content;
  GameDataManager::Instance().SetTables(std::make_shared<DefinitionTables>());  // the real ones come from the backend
  Task<bool> texts = LocalizationManager::Instance().LoadLocalizationAssets();
  MainLoop::Get().RunInRealTime([&] { return texts.Done(); });
  Owner visitor;
  Task<bool> visit = Visit(visitor, newName);
  MainLoop::Get().RunInRealTime([&] { return visit.Done(); });
  Prefs().Save();
  return visit.Get() ? 0 : 1;
}
