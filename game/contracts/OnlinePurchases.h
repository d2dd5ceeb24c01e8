#pragma once
// Receipts of the phone's store, and what the backend's scripts need and answer when something is bought or opened. Members are
// named as in the JSON.
#include "game/contracts/OnlineItems.h"

struct ValidateGooglePlayPurchaseRequest {
  std::string CurrencyCode;
  std::optional<uint32_t> PurchasePrice;  // in hundredths, as in cents
  std::string ReceiptJson;                // as the store has written it, without anything that a package puts around it
  std::string Signature;
  DESCRIBE(ValidateGooglePlayPurchaseRequest, Nothing, FIELDS(CurrencyCode, PurchasePrice, ReceiptJson, Signature))
};

struct ValidateIOSReceiptRequest {
  std::string CurrencyCode;
  int PurchasePrice = 0;  // in hundredths, as in cents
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

/// The argument of the script "UseContainer", which opens chests and eggs.
struct UseContainerRequest {
  std::string ItemInstanceId;
  bool accelerate = false;  // whether gems are paid so that the player needn't wait
  std::string action;       // "unlock" or "open"
  DESCRIBE(UseContainerRequest, Nothing, FIELDS(ItemInstanceId, accelerate, action))
};

/// The answer of scripts that sell an item.
struct PurchaseItemResponse {
  bool success = false;
  std::string message;
  ItemInstanceData grantedItem;
  DESCRIBE(PurchaseItemResponse, Nothing, FIELDS(success, message, grantedItem))
};

/// The answer of the script "PurchaseSkin".
struct BuyShopItemResponse : PurchaseItemResponse {
  Json data;
  int purchaseFailureReason = 0;
  DESCRIBE(BuyShopItemResponse, PurchaseItemResponse, FIELDS(data, purchaseFailureReason))
};
