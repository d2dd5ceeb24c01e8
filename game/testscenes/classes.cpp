#include "game/testscenes/classes.h"

#include "game/testscenes/SampleMarket/UISampleMarket.h"
#include "game/testscenes/grid/ReusableGridTest.h"
#include "game/testscenes/matchmaking/MatchmakingUITestInstaller.h"
#include "game/testscenes/panels/BotVisualsGeneratorTests.h"
#include "game/testscenes/panels/ChestTest.h"
#include "game/testscenes/panels/ProgressSimulatorOnline.h"
#include "game/testscenes/panels/SkillTestAutoRun.h"
#include "game/testscenes/panels/UINetManager.h"
#include "game/testscenes/trainer/WardrobeUITestInstaller.h"
#include "game/ui/framework/registry/RegisterScreen.h"

namespace {
struct SampleSeller : Owner, ISampleSeller {
  using Interfaces = Implements<ISampleSeller>;
  std::vector<SampleGoods> Goods() override {
    return {{"Candy", 20}, {"Gold ring", 350}, {"Old map", 80}, {"Rainbow egg", 900}, {"Silk glove", 120}, {"Warm scarf", 60}};
  }
  Task<> Buy(std::string name) override {
    co_await Seconds(0.8);
    if (name == "Rainbow egg") throw std::runtime_error("it is gone");
  }
};

void SampleMarketData(SampleData& data) { data.Add<SampleSeller>(); }
const ScreenSamples market{{"SampleMarket", SampleMarketData}};
}  // namespace

void RegisterTestScenes() {
  RegisterClasses<MatchmakingUITestInstaller, UINetManager, UIServer, BotVisualsGeneratorTests, ChestTest,
                  OnlineSimulator::ProgressSimulatorOnline, SkillTestAutoRun, ReusableGridTest, BaseCellTest, UITestInstallerBase,
                  WardrobeUITestInstaller>();
  RegisterScreen<UISampleMarket, SampleGoodsList, SampleGoodsCell>("SampleMarket");
  RegisterScreen<Screen>("SamplePopup");
}
