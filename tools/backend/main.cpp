// Logs in to a backend as the game does, asks for some of everything, and prints the answers.
//   backend [--set NAME=VALUE]...      as BACKEND_ADDRESS=http://127.0.0.1:8100 or ENABLE_PLAYFAB_HTTP_LOGS=1
#include <fmt/core.h>

#include "engine/base/Log.h"
#include "engine/base/MainLoop.h"
#include "engine/base/Threads.h"
#include "engine/device/App.h"
#include "engine/device/Prefs.h"
#include "game/backend/PlayfabService.h"
#include "game/base/GameConfig.h"

namespace {
GetPlayerCombinedInfoRequestParams Everything() {
  GetPlayerCombinedInfoRequestParams parameters;
  parameters.GetPlayerStatistics = parameters.GetTitleData = parameters.GetUserData = parameters.GetUserInventory = true;
  parameters.GetUserReadOnlyData = parameters.GetUserVirtualCurrency = true;
  return parameters;
}

void Print(const GetPlayerCombinedInfoResultData& data) {
  for (auto& [key, value] : data.TitleData) fmt::print("title data {}: {} bytes\n", key, value.size());
  for (auto& [code, amount] : *data.UserVirtualCurrency) fmt::print("currency {}: {}\n", code, amount);
  for (auto& item : *data.UserInventory) fmt::print("item {} {}\n", item.ItemId, item.ItemInstanceId);
  for (auto& statistic : *data.PlayerStatistics) fmt::print("statistic {}: {}\n", statistic.Name, statistic.Value);
  for (auto& [key, record] : *data.UserReadOnlyData) fmt::print("player data {}: {}\n", key, record.Value);
}

Task<bool> Visit(Owner&, Ref<PlayfabService> service) {
  OnlineAnswer<std::string> session = co_await service->ClientAuthenticate();
  if (!session) co_return false;
  fmt::print("player {} \"{}\"\n", service->PlayerInfo().PlayerId, service->PlayerInfo().DisplayName);

  OnlineAnswer<Json> starter = co_await service->ExecuteScript("RequestStarter", Json::Object({{"StarterMonsterIndex", 0}}));
  fmt::print("RequestStarter: {}\n", starter.result.Text());
  Json character =
      Json::Object({{"Name", "Visitor " + service->PlayerInfo().PlayerId.substr(0, 6)}, {"Skin", WriteJson(Skin())}});
  Json created = co_await service->ExecuteFunction<Json>("CreateCharacter", character);
  fmt::print("CreateCharacter: {}\n", created.Text());

  OnlineAnswer<GetPlayerCombinedInfoResultData> info =
      co_await service->GetPlayerCombinedInfo(service->PlayerInfo().PlayerId, Everything());
  if (info) Print(info.result);
  OnlineAnswer<std::vector<TitleNewsItem>> read = co_await service->GetTitleNews();
  for (const TitleNewsItem& item : read.result) fmt::print("news {}: {}\n", item.Timestamp.Text(), item.Title);
  co_return info&& read;
}
}  // namespace

int main(int argc, char** argv) {
  OnMainThread();
  ShowNamedLoggers(true);  // also log when a call is tried again
  GameConfig::BACKEND_ADDRESS = "http://127.0.0.1:8100";
  for (int i = 1; i + 1 < argc; i += 2)
    if (std::string wrong = GameConfig::Set(argv[i + 1]); std::string_view(argv[i]) != "--set" || !wrong.empty()) {
      fmt::print(stderr, "backend [--set NAME=VALUE]...  {}\n", wrong);
      return 2;
    }
  Owned<PlayfabService> service = Make<PlayfabService>();
  service->Initialize();
  Task<bool> visit = Visit(*service, service);
  MainLoop::Get().RunInRealTime([&] { return visit.Done(); });
  Prefs().Save();
  return visit.Get() ? 0 : 1;
}
