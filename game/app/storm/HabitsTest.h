#pragma once

/// What the player may do while something is visible. `does` is a line of a script, see DriveScript.h.
struct Habit {
  int weight;
  const char *sees, *does;
};
inline constexpr Habit habits[] = {
    {30, "", "random 8"},  // taps on anything that has a button
    {10, "", "pause 2"},
    {3, "", "pause 30"},
    {4, "", "back"},
    {15, "BattleButton", "tap BattleButton"},
    {60, "MatchmakingScreen", "pause 5"},
    {90, "Skill1", "until End/Leave 15 Skill1 Skill2 Skill3 Skill4"},
    {60, "End/Leave", "tap End/Leave"},
    {10, "BoxSlot_1", "tap BoxSlot_1"},
    {10, "AdSlot", "tap AdSlot"},
    {10, "WardrobeButton", "tap WardrobeButton"},
    {10, "FashionShop", "tap FashionShop"},
    {10, "HairSalon", "tap HairSalon"},
    {10, "BodyLab", "tap BodyLab"},
    {40, "Buy/Bag", "tap Buy"},
    {90, "ShoppingCartPopup", "tap ShoppingCartPopup/Buy"},
    {20, "Apply", "tap Apply"},
    {10, "MonsterMall", "tap MonsterMall"},
    {20, "Bundle_9", "tap Bundle_9"},
    {20, "mall_starter_pack", "tap mall_starter_pack"},
    {20, "Chest_34", "tap Chest_34"},
    {60, "ShopConfirmationPopup", "may ShopConfirmationPopup/Buy"},
    {40, "Watch", "tap Watch"},
    {10, "SocialScreenNavButton", "tap SocialScreenNavButton"},
    {20, "ConfirmedFriendsScreen", "tap ConfirmedFriendsScreen/Battle"},
    {20, "AddFriendPopup", "type Search Ann"},
    {40, "AcceptButton", "tap AcceptButton"},
    {10, "FameNavButton", "tap FameNavButton"},
    {40, "LeaderboardScreen", "tap First/Step"},
    {20, "Register/Email", "type Register/Email me@example.com"},
    {20, "Register/Password", "type Register/Password secret7"},
    {40, "Register/Submit", "tap Register/Submit"},
    {20, "PlayerNameScreen", "type PlayerNameScreen/Window/Content/Name Anna"},
    {20, "ReportingPopup", "type ReportingPopup/Window/Content/Summary \"It is all too fast\""},
    {10, "MonsterTeamNavButton", "tap MonsterTeamNavButton"},
    {20, "Place1", "tap Place1"},
    {20, "Place2", "drag Place2 Place1"},
    {10, "Team2", "tap Team2"},
    {40, "LevelUpButton", "tap LevelUpButton"},
    {40, "EvolveButton", "tap EvolveButton"},
    {10, "SkillsButton", "tap SkillsButton"},
    {10, "CustomizationButton", "tap CustomizationButton"},
    {20, "First/Roll", "tap First/Roll"},
    {20, "Skins/dusk", "tap Skins/dusk"},
    {40, "Buy/BuyButton", "tap BuyButton"},
    {40, "ReRollConfirmationPopup/Roll", "tap ReRollConfirmationPopup/Roll"},
    {40, "SkinBuyConfirmationPopup/Buy", "tap SkinBuyConfirmationPopup/Buy"},
    {40, "SkillInfoPopup/Buy", "tap SkillInfoPopup/Buy"},
};

/// Longer plans of the player. Each word is tapped in turn if that is possible. "Pool/?" means any child of Pool, "Name=Anna"
/// types a text, and "Pool>Places" drags a child of Pool onto a child of Places.
inline constexpr const char* errands[] = {
    // monsters
    "BattleScreenNavButton EggSlot EggActionsPopup/Start",
    "BattleScreenNavButton EggSlot EggActionsPopup/Now EggHatchWindow EggHatchWindow EggHatchWindow",
    "MonsterTeamNavButton Above/Team/? LevelUpButton MonsterLevelUpWindow LevelUpButton MonsterLevelUpWindow EvolveButton",
    "MonsterTeamNavButton Above/Team/? EvolveButton MonsterEvolutionWindow MonsterEvolutionWindow",
    "MonsterTeamNavButton Above/Team/? SkillsButton Pool/? SkillInfoPopup/Buy",
    "MonsterTeamNavButton Above/Team/? CustomizationButton Skins/? BuyButton SkinBuyConfirmationPopup/Buy",
    "MonsterTeamNavButton Above/Team/? CustomizationButton First/Roll ReRollConfirmationPopup/Roll Keep",
    "MonsterTeamNavButton Above/Team/? MonsterEditorScreen/Rename Nickname=Sunny MonsterNicknameSelectionPopup/Next",
    "MonsterTeamNavButton Above/Team/? MonsterInfoScreen/Favourite GenericDialog/Ok",
    "MonsterTeamNavButton Cards/Viewport/Content>Above/Team Above/Team>Cards/Viewport/Content Above/Team>Above/Team "
    "Tabs/? Cards/Viewport/Content>Above/Team",
    "MonsterTeamNavButton Sort Above/Team>Cards/Viewport/Content Sort Cards/Viewport/Content>Cards/Viewport/Content "
    "Cards/Viewport/Content/?",
    "MonsterTeamNavButton Above/Team/? SkillsButton All/Pool>Places Places>Places Places>All/Pool All/Pool>Places",
    "MonsterTeamNavButton Cards/Viewport/Content/? StylesButton Styles/? AttributesButton Lower Raise SkillsButton "
    "All/Pool>Places",
    // chests
    "BattleScreenNavButton BoxSlot_1 ChestActionsPopup/Start BoxSlot_1 ChestActionsPopup/Now ChestOpenWindow ChestOpenWindow",
    "BattleScreenNavButton BoxSlot_1 ChestActionsPopup/Watch ChestOpenWindow ChestOpenWindow",
    "BattleScreenNavButton AdSlot Watch ChestOpenWindow ChestOpenWindow",
    // shops
    "ShopNavButton FashionShop FashionShopScreen/Ways/? ContentPanel/Viewport/Content/? ContentPanel/Viewport/Content/? "
    "FashionShopScreen/Buy ShoppingCartPopup/Buy",
    "ShopNavButton HairSalon ContentPanel/Viewport/Content/? HairSalonScreen/Buy ShoppingCartPopup/Buy",
    "ShopNavButton BodyLab BodyLabScreen/Ways/? ContentPanel/Viewport/Content/? BodyLabScreen/Apply GenericDialog/Ok",
    "ShopNavButton MonsterMall Viewport/Ways/? Goods/? ShopConfirmationPopup/Buy ChestOpenWindow ChestOpenWindow",
    "ShopNavButton MonsterMall Goods/? ShopConfirmationPopup/Buy Goods/? ShopConfirmationPopup/Buy",
    "BattleScreenNavButton WardrobeButton WardrobeScreen/Ways/? ContentPanel/Viewport/Content/? WardrobeScreen/Back",
    // the account
    "BattleScreenNavButton HomeScreen/Player PlayerProfileScreen/Rename PlayerNameScreen/Name=Anna PlayerNameScreen/Next",
    "Options OptionsPopup/Account New Register/Email=me@example.com Register/Password=secret7 Register/Submit Registered/Ok",
    "Options OptionsPopup/Account Leave Options OptionsPopup/Account Login/Email=me@example.com Login/Password=secret7 "
    "Login/Submit",
    "Options OptionsPopup/Account New Register/Email=me@example.com Register/Password=secret7 Register/Submit Registered/Ok "
    "Options OptionsPopup/Account Leave BattleButton Options OptionsPopup/Account Login/Email=me@example.com "
    "Login/Password=secret7 Login/Submit",
    "Options OptionsPopup/Language List/Viewport/Content/?",
    // friends
    "SocialScreenNavButton RequestsTab PendingFriendsScreen/Accept",
    "SocialScreenNavButton FriendsTab ConfirmedFriendsScreen/Battle InviteToBattlePopup/Cancel",
    "SocialScreenNavButton FriendsTab ConfirmedFriendsScreen/Battle",
    "SocialScreenNavButton AddButton AddFriendPopup/Search=Ann AddFriendPopup/Add",
    "SocialScreenNavButton FriendScreen/Delete DeleteFriendConfirmationPopup/Delete",
};
