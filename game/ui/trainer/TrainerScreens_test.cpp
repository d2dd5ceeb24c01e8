// Tests the screens on which trainers are dressed, with taps and the sample player.
#include "engine/base/Threads.h"
#include "engine/device/App.h"
#include "engine/device/Prefs.h"
#include "engine/testing/Testing.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/driver/Driver.h"
#include "game/figures/classes.h"
#include "game/figures/trainer/EnsureNotNaked.h"
#include "game/ui/common/classes.h"
#include "game/ui/framework/layer/UserInteractionBlocking.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/trainer/classes.h"
#include "game/ui/trainer/shop/TrainerShopScreen.h"

namespace {
struct TrainerScreensTest : testing::Test {
  Client client;
  std::unique_ptr<SampleMenu> menu;

  explicit TrainerScreensTest(bool refuses = false) {
    SampleMenu::Prepare();
    RegisterFigureClasses();
    RegisterCommonUi();
    RegisterTrainerScreens();
    Prefs().RemoveAll();
    if (refuses) App().arguments = {"--refuse"};
    menu = std::make_unique<SampleMenu>();
    App().arguments.clear();
  }
  TrainerPanel& Show(const char* screen) { return *menu->Show(screen).Get<TrainerPanel>(); }
  std::string Play(const std::string& script) {
    Driver driver(client, ReadDriveScript(script, "script"));
    Task<> playing = driver.Run();
    while (!playing.Done()) {
      WaitForWorkers();
      client.world.Frame(0.05);
    }
    return driver.Failure();
  }
  void Close() {
    Task<> closed = menu->CloseAll();
    while (!closed.Done()) client.world.Frame(0.05);
  }
  UserData& user() { return *menu->injector().Get<UserData>(); }
  ShoppingCart& cart() { return *menu->injector().Get<ShoppingCart>(); }
  static bool Wears(const TrainerPanel& panel, const char* id) {
    return panel.look().Wears({.id = id, .visual = FindVisual(id)});
  }
};

struct RefusingShopTest : TrainerScreensTest {
  RefusingShopTest() : TrainerScreensTest(true) {}
};
}  // namespace

TEST_F(TrainerScreensTest, TheWardrobeKeepsWhatWasChosen) {
  Show("WardrobeScreen");
  const OutfitConfig& stored = user().CharacterConfig.FemaleOutfitConfig;
  OutfitConfig before = stored;
  Close();
  EXPECT_EQ(stored, before);
  EXPECT_FALSE(user().saved.HasUnsent()) << "nobody has changed anything";

  TrainerPanel& panel = Show("WardrobeScreen");
  std::string hat = panel.object->Below<PieceList>()->CellData()[0].id;
  EXPECT_EQ(Play("tap \"" + hat + "\"\ntap Outfit3\ntap Shirts\ntap f_shirt_plain\ntap f_shirt_plain"), "");
  Close();  // the trainer is still changing clothes
  EXPECT_EQ(stored.Outfits()[0]->equippedClothes.back(), hat);
  EXPECT_EQ(stored.SelectedOutfitIndex(), 2);
  EXPECT_TRUE(std::ranges::count(stored.GetCurrentOutfit()->equippedClothes, "f_shirt_plain")) << "nobody is naked";
  EXPECT_TRUE(user().saved.HasUnsent());
}

TEST_F(TrainerScreensTest, WhatIsBoughtStaysOnTheTrainer) {
  TrainerPanel& panel = Show("FashionShopScreen");
  int gems = user().Gems(), gold = user().Gold();
  EXPECT_EQ(Play("tap f_crown_gold\ntap Jackets\ntap f_jacket_cape\ntap f_jacket_lagoon"), "");
  EXPECT_FALSE(panel.object->Find("Nothing")->IsActive());
  EXPECT_EQ(cart().GetProductCount(), 2) << "two jackets can't be worn";
  EXPECT_TRUE(Wears(panel, "f_jacket_lagoon") && Wears(panel, "f_crown_gold"));
  EXPECT_EQ(Play("tap f_jacket_lagoon"), "");
  EXPECT_TRUE(Wears(panel, "f_jacket_glory")) << "as she came";
  EXPECT_EQ(Play("tap f_jacket_lagoon\ntap Buy\nwait ShoppingCartPopup 5\ntap ShoppingCartPopup/Buy\npause 3"), "");
  EXPECT_EQ(cart().GetProductCount(), 0);
  EXPECT_TRUE(Wears(panel, "f_jacket_lagoon"));
  EXPECT_TRUE(user().UserOwnsItem("f_jacket_lagoon") && user().UserOwnsItem("f_crown_gold"));
  EXPECT_EQ(user().Gold(), gold - 800);
  EXPECT_LT(user().Gems(), gems);
  EXPECT_EQ(Play("tap f_jacket_lagoon"), "");
  EXPECT_EQ(cart().GetProductCount(), 0) << "it can't be bought again";
}

TEST_F(TrainerScreensTest, WhoWasSentForMoreMoneyFindsTheChoiceAgain) {
  auto leave = [this](const char* section) {
    std::string& wish = menu->injector().Get<UIShopScreenModel>()->SectionToShowOnOpen;
    wish = section;
    Close();
    wish.clear();  // as the mall does when it opens
  };
  Show("FashionShopScreen");
  EXPECT_EQ(Play("tap f_crown_gold"), "");
  for (const char* section : {"Resources", ""}) {
    leave(section);
    EXPECT_EQ(Wears(Show("FashionShopScreen"), "f_crown_gold"), *section != 0);
    EXPECT_EQ(cart().GetProductCount(), *section ? 1 : 0);
  }
  Close();
  Show("BodyLabScreen");
  EXPECT_EQ(Play("tap Eyes\ntap f_eyes_cat"), "");
  for (const char* section : {"Resources", ""}) {
    leave(section);
    EXPECT_EQ(Show("BodyLabScreen").look().Skin.eyesId == "f_eyes_cat", *section != 0);
  }
}

/// Much can happen until the player comes back with more money.
TEST_F(TrainerScreensTest, WhatIsFoundAgainIsStillWantedAndForSale) {
  std::string& wish = menu->injector().Get<UIShopScreenModel>()->SectionToShowOnOpen;
  auto foundAfter = [&](const std::function<void()>& change) {
    Show("FashionShopScreen");
    EXPECT_EQ(Play("tap f_crown_gold"), "");
    wish = "Resources";
    change();
    Close();
    wish.clear();
    Show("FashionShopScreen");
    int found = cart().GetProductCount();
    Close();
    return found;
  };
  EXPECT_EQ(foundAfter([] {}), 1);
  EXPECT_EQ(foundAfter([this] { cart().SetProductConfirmationStatus(cart().GetProducts()[0], false); }), 0) << "was unticked";
  EXPECT_EQ(foundAfter([this] { user().CharacterConfig.Skin.gender = Gender::MALE; }), 0) << "nothing for him";
  user().CharacterConfig.Skin.gender = Gender::FEMALE;
  auto crown = std::make_shared<Garment>();
  crown->ItemDefId = crown->UID = "f_crown_gold";
  EXPECT_EQ(foundAfter([&] { user().Inventory.push_back(crown); }), 0) << "she has it by now";

  Show("BodyLabScreen");
  EXPECT_EQ(Play("tap Eyes\ntap f_eyes_cat"), "");
  wish = "Resources";
  Close();
  user().CharacterConfig.Skin.hairId = "f_hair_tail_mint";
  TrainerPanel& lab = Show("BodyLabScreen");
  EXPECT_TRUE(Wears(lab, "f_eyes_cat") && Wears(lab, "f_hair_tail_mint"));
}

TEST_F(RefusingShopTest, AFailedPurchaseChangesNothing) {
  TrainerPanel& panel = Show("HairSalonScreen");
  std::string worn = user().CharacterConfig.Skin.hairId;
  EXPECT_EQ(Play("tap f_hair_tail_mint\ntap Buy\nwait ShoppingCartPopup 5\ntap ShoppingCartPopup/Buy\npause 3"), "");
  EXPECT_EQ(cart().GetProductCount(), 1);
  EXPECT_TRUE(Wears(panel, "f_hair_tail_mint"));
  EXPECT_EQ(user().CharacterConfig.Skin.hairId, worn);
  Close();
  EXPECT_EQ(cart().GetProductCount(), 0);
  EXPECT_TRUE(Wears(Show("HairSalonScreen"), worn.c_str()));
}

TEST_F(TrainerScreensTest, TheSalonTakesHatsOffAndGivesThemBack) {
  Outfit& outfit = *user().CharacterConfig.GetCurrentOutfit();
  outfit.equippedClothes.push_back("f_cap_red");
  TrainerPanel& panel = Show("HairSalonScreen");
  EXPECT_FALSE(Wears(panel, "f_cap_red"));
  EXPECT_EQ(Play("tap f_hair_tail_mint"), "");
  EXPECT_FALSE(Wears(panel, "f_cap_red"));
  Close();
  EXPECT_EQ(outfit.equippedClothes.back(), "f_cap_red");
  EXPECT_TRUE(Wears(Show("FashionShopScreen"), "f_cap_red"));
}

TEST_F(TrainerScreensTest, TheLabAsksAndTheFirstChangeIsFree) {
  TrainerPanel& panel = Show("BodyLabScreen");
  int gems = user().Gems();
  user().TotalBodyChanges = 0;
  user().CharacterConfig.MaleOutfitConfig.GetCurrentOutfit()->equippedClothes = {"m_cap_red"};
  EXPECT_EQ(Play("tap male_gender"), "");
  EXPECT_TRUE(Wears(panel, "m_cap_red")) << "what waits in the wardrobe";
  EXPECT_EQ(Play("tap female_gender"), "");
  EXPECT_EQ(panel.look().Skin, user().CharacterConfig.Skin) << "as it was stored";
  EXPECT_EQ(Play("tap Eyes\ntap f_eyes_cat\ntap Apply\nwait GenericDialog 5\npause 1\ntap Ok\npause 3"), "");
  EXPECT_EQ(user().CharacterConfig.Skin.eyesId, "f_eyes_cat");
  EXPECT_EQ(user().Gems(), gems);
  EXPECT_EQ(Play("tap f_eyes_gentle\ntap Apply\npause 1"), "") << "380 gems are too few";
  EXPECT_EQ(user().CharacterConfig.Skin.eyesId, "f_eyes_cat");
}

/// After many random taps the trainer must be dressed and visible, have only one garment in each place, and wear what was chosen.
TEST_F(TrainerScreensTest, LONG_ManyTouchesLeaveAWholeTrainer) {
  for (const char* screen :
       {"WardrobeScreen", "FashionShopScreen", "HairSalonScreen", "BodyLabScreen", "CharacterCreationScreen"}) {
    SCOPED_TRACE(screen);
    menu.reset();
    menu = std::make_unique<SampleMenu>();
    TrainerPanel& panel = Show(screen);
    if (Object* back = panel.object->Find("Back")) back->SetActive(false);
    EXPECT_EQ(Play("random 250 7\npause 5"), "");
    const Character& figure = *client.world.First<Character>(true);
    std::vector<std::string> chosen = panel.look().Outfit.equippedClothes, worn = figure.Outfit().equippedClothes;
    std::ranges::sort(chosen);
    std::ranges::sort(worn);
    EXPECT_EQ(worn, chosen);
    EXPECT_EQ(figure.Skin(), panel.look().Skin);
    EXPECT_EQ(WornLook::Of(panel.look().Skin, panel.look().Outfit).Outfit.equippedClothes.size(), chosen.size());
    EXPECT_TRUE(EnsureNotNaked::NakedSlots(figure.EquippedVisuals()).empty());
  }
}

TEST_F(TrainerScreensTest, ANewTrainerGetsACleanNameAndKeepsItsFace) {
  user().CharacterConfig = {};
  EXPECT_TRUE(Wears(Show("CharacterCreationScreen"), "f_eyes_round"));
  EXPECT_EQ(Play("tap Eyes\ntap f_eyes_cat"), "");
  Close();
  Object& screen = menu->Show("CharacterCreationScreen");
  EXPECT_TRUE(Wears(*screen.Get<TrainerPanel>(), "f_eyes_cat"));
  EXPECT_EQ(Play("type Nick \"  Mi  ka! \"\npause 2"), "");
  EXPECT_EQ(screen.Find("Nick")->Get<InputField>()->text(), "Mi ka ");
  EXPECT_TRUE(screen.Find("Next")->Get<Button>()->interactable());
  EXPECT_EQ(Play("type Nick M\npause 2"), "");
  EXPECT_TRUE(screen.Find("TooShort")->IsActive());

  App().arguments = {"--refuse"};
  EXPECT_EQ(Play("type Nick Mika\npause 2"), "");
  EXPECT_TRUE(screen.Find("Unchecked")->IsActive());
  EXPECT_FALSE(screen.Find("Next")->Get<Button>()->interactable()) << "nobody knows whether it is free";
  App().arguments.clear();
  Play("pause 4");
  EXPECT_TRUE(screen.Find("Next")->Get<Button>()->interactable()) << "it was asked again";
  Ref<Button> next = screen.Find("Next")->Get<Button>();
  next->click();
  EXPECT_TRUE(client.world.First<UserInteractionBlockingComponent>()->IsShown()) << "until the trainer is made";
}
