#pragma once
// Requests about the trainer's looks, and the backend's answers. Members are named as in its JSON.
#include <optional>

#include "game/records/shop/Product.h"
#include "game/records/trainer/TrainerLook.h"

struct GetShopRequest {
  std::string ShopId;
  DESCRIBE(GetShopRequest, Nothing, FIELDS(ShopId))
};
struct GetShopResponse {
  std::string ShopContents;  // plain or compressed JSON, as in ShopContentsSerializerSettings()
  DESCRIBE(GetShopResponse, Nothing, FIELDS(ShopContents))
};

/// Why the backend has refused a purchase.
enum class ShopErrorCode { Unknown = 1, NotEnoughCurrency, ProductNotFound, ShopNotFound, PriceNotFound };
ENUM(ShopErrorCode, Unknown, NotEnoughCurrency, ProductNotFound, ShopNotFound, PriceNotFound)
struct ShopError {
  ShopErrorCode Code = ShopErrorCode::Unknown;
  std::string Message;
  DESCRIBE(ShopError, Nothing, FIELDS(Code, Message))
};

struct OrderProduct {
  std::string ProductId;
  Currency ChosenCurrency = Currency::GOLD;
  DESCRIBE(OrderProduct, Nothing, FIELDS(ProductId, ChosenCurrency))
};
struct PurchaseOrderRequest {
  std::string ShopId;
  std::vector<OrderProduct> Products;
  DESCRIBE(PurchaseOrderRequest, Nothing, FIELDS(ShopId, Products))
};
struct PurchaseResponse {
  std::optional<ShopError> Error;
  std::vector<OrderProduct> Products;
  std::string ActionsPayload;  // a text for DeserializeActions()
  DESCRIBE(PurchaseResponse, Nothing, FIELDS(Error, Products, ActionsPayload))
};

/// Changes the trainer's body, but for hair and eyebrows, which the salon changes.
struct BodyChange {
  int SkinColorIndex = 0;
  std::string EyesId;
  int EyesColorIndex = 0;
  std::string MouthId;
  ::Gender Gender = ::Gender::FEMALE;
  DESCRIBE(BodyChange, Nothing, FIELDS(SkinColorIndex, EyesId, EyesColorIndex, MouthId, Gender))
};
struct PurchaseBodyChangeRequest {
  ::BodyChange BodyChange;
  DESCRIBE(PurchaseBodyChangeRequest, Nothing, FIELDS(BodyChange))
};
struct PurchaseBodyChangeResponse {
  std::optional<ShopError> Error;
  std::string ActionsPayload;
  DESCRIBE(PurchaseBodyChangeResponse, Nothing, FIELDS(Error, ActionsPayload))
};

struct CharacterCreationRequest {
  std::string Name;
  ::Skin Skin;
  DESCRIBE(CharacterCreationRequest, Nothing, FIELDS(Name, Skin))
};
enum class CharacterErrorCode { Unknown = 1, IncorrectTutorialState };
ENUM(CharacterErrorCode, Unknown, IncorrectTutorialState)
struct CharacterError {
  CharacterErrorCode Code = CharacterErrorCode::Unknown;
  std::string Message;
  DESCRIBE(CharacterError, Nothing, FIELDS(Code, Message))
};
struct CharacterCreationResult {
  std::optional<CharacterError> Error;
  DESCRIBE(CharacterCreationResult, Nothing, FIELDS(Error))
};
