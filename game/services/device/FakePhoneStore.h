#pragma once
#include <vector>

#include "engine/base/Describe.h"
#include "engine/base/Task.h"
#include "game/base/Injector.h"
#include "game/contracts/IPhoneStore.h"

/// Replaces the phone's store: asks whether the player pays. As a real store, it sends each paid purchase again at every start
/// until that is confirmed.
class FakePhoneStore : public Owner, public IPhoneStore {
 public:
  using Interfaces = Implements<IPhoneStore>;
  enum class Mood { Well, Declines, TellsLate, TellsTwice, TellsNextTime };
  Mood mood = Mood::Well;  // what goes wrong; the command line sets it, as in --store TellsTwice

  FakePhoneStore();
  void Initialize() override;
  bool IsInitialized() const override { return m_isInitialized; }
  std::optional<StoreProduct> Product(std::string_view id) const override;
  void Buy(std::string productId, std::string account) override { Ask(std::move(productId), std::move(account)).Forget(); }
  void Confirm(const std::string& transactionId) override;

 private:
  struct Paid {
    std::string productId, transactionId, account;
    DESCRIBE(Paid, Nothing, FIELDS(productId, transactionId, account))
  };
  Task<> Start();
  Task<> Ask(std::string productId, std::string account);
  void Tell(const Paid& paid) { purchased({paid.productId, paid.transactionId, paid.account, ReceiptOf(paid)}); }
  static std::string ReceiptOf(const Paid& paid);
  void Save() const;

  bool m_isStarting = false, m_isInitialized = false;
  std::vector<Paid> m_unconfirmed;
};
using StoreMood = FakePhoneStore::Mood;
ENUM(StoreMood, Well, Declines, TellsLate, TellsTwice, TellsNextTime)
