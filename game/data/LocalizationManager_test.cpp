#include "game/data/LocalizationManager.h"

#include "engine/base/Dates.h"
#include "engine/device/App.h"
#include "engine/device/Prefs.h"
#include "engine/objects/World.h"
#include "engine/render/text/Fonts.h"
#include "engine/testing/Await.h"
#include "engine/testing/Testing.h"
#include "game/base/GameEvents.h"
#include "game/data/LocalizationManagerImpl.h"
#include "game/data/LocalizedLabels.h"
#include "game/data/TestGameData.h"

TEST(LocalizationManager, LinesMayComeWithQuotes) {
  for (auto& [line, key, value] :
       std::vector<std::array<std::string_view, 3>>{{"greeting,\"Hello, world\"", "greeting", "Hello, world"},
                                                    {"title,", "title", ""},
                                                    {"two,up\\ndown", "two", "up\ndown"},
                                                    {"\"k\",v", "k", "v"},
                                                    {"a,b,,,", "a", "b"},
                                                    {"q,„so”", "q", "so"},
                                                    {"no comma", "", ""}})
    EXPECT_EQ(SplitTextLine(line), (LocalizationItem{std::string(key), std::string(value)})) << line;
}

TEST(LocalizationManager, TheFirstOfTwoTextsCounts) {
  LocalizationManager texts;
  ExpectLog("Please remove duplicated key: a in file \"one\" [] (line: 3)");
  texts.LoadLocalizedText({"one", "a,\"1,\"\r\nb,{0:d} of {1}\r\na,2\r\n"});
  EXPECT_EQ(texts.GetLocalizedValue("a"), "1");
  EXPECT_EQ(texts.GetLocalizedValue("abc"), "! abc - Localized text not found");
  FormatValue values[] = {2, 5};
  EXPECT_EQ(texts.GetLocalizedValueFormat("b", values), "2 of 5");
  EXPECT_EQ(texts.GetLocalizedValueFormat("b", std::span(values, 1)), "FORMAT_ERROR: b");
}

TEST(LocalizationManager, TheChoiceCountsAtTheNextStart) {
  TestGameData content;
  Prefs().Remove("UI_Language");  // another test may have chosen one
  LocalizationManager& texts = LocalizationManager::Instance();
  std::string device = std::exchange(App().language, "fi");
  EXPECT_TRUE(Await(texts.LoadLocalizationAssets()));
  EXPECT_EQ(texts.CurLanguage()->LanguageIsoCode, "EN") << "there is no Finnish";
  std::string chosen;
  Owner listener;
  texts.OnLanguageChanged.Connect(listener, [&](const std::string& code) { chosen += code; });
  texts.SetLanguage("FI");
  EXPECT_EQ(LocalizationManagerImpl().GetLocalizedValue("RetryButton_Text", "de"), "Try again");
  EXPECT_EQ(chosen, "de");
  EXPECT_TRUE(Await(texts.LoadLocalizationAssets()));
  EXPECT_EQ(GetLocalizedValue("RetryButton_Text"), "Noch einmal");
  EXPECT_EQ(DateTime::Parse("2024-05-17")->DeviceText("yMMMM"), "Mai 2024");
  EXPECT_EQ(WithLocalDecimals("In 1.5 s. 3.25 mehr."), "In 1,5 s. 3,25 mehr.");
  EXPECT_EQ(TextLanguage(), "de");
  for (auto& [name, error] : EnumNames(static_cast<const NetErrorCode*>(nullptr)))
    EXPECT_EQ(texts.HasLocalizedValue("NET_ERR_" + std::string(name)), error != NetErrorCode::SUCCESS) << name;

  World world;
  Ref<Object> made = world.Instantiate(
      ReadTemplate("Label Long  size=130,40 fontSize=40 wrap=no\n  + LocalizedTextLabel  key=RetryButton_Text\n"));
  for (int frame = 0; frame < 6; frame++) world.Frame(0.02);
  EXPECT_EQ(made->Get<Label>()->text(), "Noch einmal");
  EXPECT_LT(made->Get<Label>()->fontSize(), 40) << "made smaller once";
  EXPECT_EQ(made->Get<Label>()->autoSize(), Range());
  Prefs().Remove("UI_Language");
  App().language = device;
}
