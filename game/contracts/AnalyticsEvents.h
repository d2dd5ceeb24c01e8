#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Signal.h"

/// Something bought in one of the game's shops, with the prices that were paid.
struct ShopPurchaseEventArgs {
  struct Product {
    std::string ItemType, ProductId, ChosenCurrency;
  };
  std::string ProductId, ShopId;
  std::vector<Product> Products;
  uint32_t GoldPrice = 0, GemsPrice = 0;
  double RmPrice = 0;  // in the currency's main unit; 0: none
  std::string RmPriceIsoCurrencyCode;
};

struct TutorialStepEventArgs {
  int Step = 0;
  std::string StepName;
  float TimeSpentInSeconds = 0;
};

struct AdViewEventArgs {
  bool AdLoadSuccess = false;
  std::string AdNetwork, AdPlacement;
};

struct AdValueEventArgs {
  int64_t ValueMicros = 0;  // millionths of the currency's unit
  std::string CurrencyCode;
};

/// Where the player came from, as the attribution service knows it.
struct AttributionEventArgs {
  std::string adid, network, adgroup, campaign, creative, clickLabel, trackerName, trackerToken, costType;
  std::optional<double> costAmount;
  std::string costCurrency;
};

/// What the game tells of itself to whoever counts it. Listeners survive restarts of the game and end with their owners; one
/// that fails is logged, and disturbs nobody.
struct AnalyticsEventHub {
  Signal<std::string, std::string, std::string> RealMoneyPurchase;  // ISO currency code, price as text, content type
  Signal<const ShopPurchaseEventArgs&> ShopPurchase;
  Signal<std::string> ChestOpened;  // the chest's type
  Signal<> AdClick;
  Signal<const AdViewEventArgs&> AdView;
  Signal<const AdValueEventArgs&> PaidRewardedAd;
  Signal<bool> BattleFinished;  // whether the local player won
  Signal<> EggOpened;
  Signal<> Registration;
  Signal<const TutorialStepEventArgs&> TutorialStep;
  Signal<> TutorialCompleted;
  Signal<std::string, std::string> Disconnection;     // error code, game state
  Signal<std::string, std::string> GameStateChanged;  // old, new
  Signal<std::string, float> LoadingStuck;            // milestone, progress
  Signal<const AttributionEventArgs&> AttributionChanged;
  Signal<> OptOut;
};
AnalyticsEventHub& AnalyticsEvents();

/// The player is counted by nobody any more, on this device for good.
void OptOutOfAnalytics();
bool HasOptedOutOfAnalytics();
