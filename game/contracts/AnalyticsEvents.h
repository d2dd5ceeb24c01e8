#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Signal.h"

/// What a player has bought in one of the game's shops, with the prices paid.
struct ShopPurchaseEventArgs {
  struct Product {
    std::string ItemType, ProductId, ChosenCurrency;
  };
  std::string ProductId, ShopId;
  std::vector<Product> Products;
  uint32_t GoldPrice = 0, GemsPrice = 0;
  double RmPrice = 0;  // in euros, dollars and so on, not in cents; 0 if no real money was paid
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
  int64_t ValueMicros = 0;  // in millionths of the currency's unit
  std::string CurrencyCode;
};

/// What the attribution service says about where the player came from.
struct AttributionEventArgs {
  std::string adid, network, adgroup, campaign, creative, clickLabel, trackerName, trackerToken, costType;
  std::optional<double> costAmount;
  std::string costCurrency;
};

/// Events that analytics and attribution services count. Listeners stay when the game starts again, and end with their owners. If
/// one fails, the log says so, and the others are still called.
struct AnalyticsEventHub {
  Signal<std::string, std::string, std::string> RealMoneyPurchase;  // ISO currency code, price, type of goods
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
  Signal<std::string, std::string> Disconnection;     // the error's code, and the game's state
  Signal<std::string, std::string> GameStateChanged;  // the old state, and the new one
  Signal<std::string, float> LoadingStuck;            // the last milestone, and the progress
  Signal<const AttributionEventArgs&> AttributionChanged;
  Signal<> OptOut;
};
AnalyticsEventHub& AnalyticsEvents();

/// From now on nothing about the player is counted on this device. This can't be undone.
void OptOutOfAnalytics();
bool HasOptedOutOfAnalytics();
