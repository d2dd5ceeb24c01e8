// A call to the backend: the time that the client adds to the HTTP library's own (aim: less than 0.5 ms). And reading a combined
// record with 500 items (aim: less than 5 ms).
#include <benchmark/benchmark.h>

#include "engine/testing/Await.h"
#include "game/backend/PlayFabAnswers.h"
#include "game/backend/PlayfabService.h"
#include "game/base/GameConfig.h"
#include "localworld/WebServer.h"

namespace {
/// Always sends the same news, so that both ways of calling it transfer the same bytes.
struct NewsServer : WebServer {
  NewsServer() {
    Serve("/", [](ServerRequest) {
      return DoneTask(ServerReply{200, R"({"code":200,"data":{"News":[{"NewsId":"1","Title":"Hello","Body":"World"}]}})"});
    });
  }
};

std::string CombinedRecord(size_t items) {
  std::vector<ItemInstanceData> inventory(items);
  for (ItemInstanceData& item : inventory) {
    item.ItemId = "Monster_17";
    item.ItemClass = "Monster";
    item.ItemInstanceId = "0123456789ABCDEF";
    item.CustomData = {{"Level", "7"}, {"LearnedSkills", "[1,2,3,4]"}, {"Nickname", "Moss"}};
    item.PurchaseDate = Clock().Now();
  }
  Json payload = Json::Object({{"UserInventory", WriteJson(inventory)}, {"UserDataVersion", 7}});
  return Json::Object({{"PlayFabId", "0123456789ABCDEF"}, {"InfoResultPayload", std::move(payload)}}).Text();
}
}  // namespace

static void CallWithTheHttpLibraryAlone(benchmark::State& state) {
  NewsServer server;
  for (auto _ : state) {
    HttpRequest request{.url = server.address() + "/Client/GetTitleNews", .body = "{}"};
    benchmark::DoNotOptimize(Await(Http(std::move(request))));
  }
}
BENCHMARK(CallWithTheHttpLibraryAlone)->Unit(benchmark::kMicrosecond)->UseRealTime();

static void CallThroughTheClient(benchmark::State& state) {
  NewsServer server;
  GameConfig::BACKEND_ADDRESS = server.address();
  Owned<PlayfabService> service = Make<PlayfabService>();
  service->Initialize();
  for (auto _ : state)
    if (!Await(service->GetTitleNews())) state.SkipWithError("no news");
}
BENCHMARK(CallThroughTheClient)->Unit(benchmark::kMicrosecond)->UseRealTime();

static void ReadCombinedRecord(benchmark::State& state) {
  std::string text = CombinedRecord(size_t(state.range(0)));
  for (auto _ : state) {
    ParsedJson answer = ParseJson(text);
    GetPlayerCombinedInfoResultData data = ReadCombinedInfo(answer.json, false);
    if (data.UserInventory->size() != size_t(state.range(0))) state.SkipWithError("items are missing");
  }
}
BENCHMARK(ReadCombinedRecord)->Arg(500)->Unit(benchmark::kMillisecond);
