#pragma once
// Receipts of the phone's store, and what scripts of the backend take and answer when something is bought or opened.
// Members are named like those of the JSON.
#include "game/contracts/OnlineItems.h"

struct ValidateGooglePlayPurchaseRequest {
  std::string CurrencyCode;
  std::optional<uint32_t> PurchasePrice;  // in hundredths
  std::string ReceiptJson;                // the store's own text, not a purchasing package's wrapper
  std::string Signature;
  DESCRIBE(ValidateGooglePlayPurchaseRequest, Nothing, FIELDS(CurrencyCode, PurchasePrice, ReceiptJson, Signature))
};

struct ValidateIOSReceiptRequest {
  std::string CurrencyCode;
  int PurchasePrice = 0;  // in hundredths
  std::string ReceiptData;
  DESCRIBE(ValidateIOSReceiptRequest, Nothing, FIELDS(CurrencyCode, PurchasePrice, ReceiptData))
};

struct PurchaseReceiptFulfillment {
  std::vector<ItemInstanceData> FulfilledItems;
  std::string RecordedPriceSource;
  std::string RecordedTransactionCurrency;
  std::optional<uint32_t> RecordedTransactionTotal;
  DESCRIBE(PurchaseReceiptFulfillment, Nothing,
           FIELDS(FulfilledItems, RecordedPriceSource, RecordedTransactionCurrency, RecordedTransactionTotal))
};

struct ValidateGooglePlayPurchaseResult {
  std::vector<PurchaseReceiptFulfillment> Fulfillments;
  DESCRIBE(ValidateGooglePlayPurchaseResult, Nothing, FIELDS(Fulfillments))
};
using ValidateIOSReceiptResult = ValidateGooglePlayPurchaseResult;

/// Argument of "UseContainer", for chests and eggs.
struct UseContainerRequest {
  std::string ItemInstanceId;
  bool accelerate = false;  // finish an unlock that hasn't run out yet
  std::string action;       // "unlock" or "open"
  DESCRIBE(UseContainerRequest, Nothing, FIELDS(ItemInstanceId, accelerate, action))
};

/// What a script answers that sells one item.
struct PurchaseItemResponse {
  bool success = false;
  std::string message;
  ItemInstanceData grantedItem;
  DESCRIBE(PurchaseItemResponse, Nothing, FIELDS(success, message, grantedItem))
};

/// Answer of "PurchaseSkin".
struct BuyShopItemResponse : PurchaseItemResponse {
  Json data;
  int purchaseFailureReason = 0;
  DESCRIBE(BuyShopItemResponse, PurchaseItemResponse, FIELDS(data, purchaseFailureReason))
};
