#pragma once
// Stats that can get bonuses. Whoever adds a bonus keeps a token, and the bonus ends with that. Tokens of a stat that has been
// replaced do nothing. Rounding errors can't add up.
#include <algorithm>
#include <memory>
#include <vector>

#include "game/records/monsters/Attribute.h"

/// Where a token takes its bonus back.
class BonusHome {
 public:
  virtual ~BonusHome() = default;
  virtual void Remove(int bonus) = 0;
};

class [[nodiscard]] StatBonus {
 public:
  StatBonus() = default;
  StatBonus(std::weak_ptr<BonusHome> home, int bonus) : m_home(std::move(home)), m_bonus(bonus) {}
  StatBonus(StatBonus&& other) noexcept : m_home(std::exchange(other.m_home, {})), m_bonus(other.m_bonus) {}
  StatBonus& operator=(StatBonus&& other) noexcept {
    End();
    m_home = std::exchange(other.m_home, {});
    m_bonus = other.m_bonus;
    return *this;
  }
  ~StatBonus() { End(); }
  void End() {
    if (auto home = std::exchange(m_home, {}).lock()) home->Remove(m_bonus);
  }

 private:
  std::weak_ptr<BonusHome> m_home;
  int m_bonus = 0;
};

/// A ModifiableIntStat or a ModifiableFloatStat with bonuses that end with their tokens.
template <class Stat> class BonusStat {
 public:
  using Value = decltype(Stat::baseValue);
  explicit BonusStat(Value baseValue = 0) : m_home(std::make_shared<Home>()) { m_home->stat.baseValue = baseValue; }
  BonusStat(const BonusStat&) = delete;
  BonusStat(BonusStat&&) noexcept = default;
  BonusStat& operator=(BonusStat&&) noexcept = default;

  Value GetTotalValue() const { return m_home->stat.GetTotalValue(); }
  Value baseValue() const { return m_home->stat.baseValue; }
  void SetBaseValue(Value value) { m_home->stat.baseValue = value; }
  StatBonus AddBonusAbsolute(Value amount) { return Add(amount, 0); }
  /// Adds a share of the value: 0.1 means 10 % more.
  StatBonus AddBonusPercent(float share) { return Add(0, share); }

 private:
  struct Bonus {
    int id;
    Value amount;
    float share;
  };
  struct Home : BonusHome {
    Stat stat;
    std::vector<Bonus> bonuses;
    int lastId = 0;
    void Remove(int bonus) override {
      std::erase_if(bonuses, [&](const Bonus& present) { return present.id == bonus; });
      Sum();
    }
    void Sum() {
      stat.bonus = 0;
      stat.bonusPercent = 0;
      for (const Bonus& bonus : bonuses) {
        stat.AddBonusAbsolute(bonus.amount);
        stat.AddBonusPercent(bonus.share);
      }
    }
  };
  StatBonus Add(Value amount, float share) {
    m_home->bonuses.push_back({++m_home->lastId, amount, share});
    m_home->Sum();
    return StatBonus(m_home, m_home->lastId);
  }
  std::shared_ptr<Home> m_home;
};
using BonusIntStat = BonusStat<ModifiableIntStat>;
using BonusFloatStat = BonusStat<ModifiableFloatStat>;

/// A monster's levels in all attributes, with bonuses. Definitions scale their numbers with them.
class BonusAttributes {
 public:
  explicit BonusAttributes(AttributeLevels levels = {}) : m_home(std::make_shared<Home>()) { m_home->levels = std::move(levels); }
  BonusAttributes(const BonusAttributes&) = delete;
  BonusAttributes(BonusAttributes&&) noexcept = default;
  BonusAttributes& operator=(BonusAttributes&&) noexcept = default;

  const AttributeLevels& levels() const { return m_home->levels; }
  StatBonus AddBonusAbsolute(Attribute attribute, int amount) {
    m_home->bonuses.push_back({attribute, amount});
    m_home->levels[attribute].AddBonusAbsolute(amount);
    return StatBonus(m_home, int(m_home->bonuses.size()) - 1);
  }

 private:
  struct Home : BonusHome {
    AttributeLevels levels;
    std::vector<std::pair<Attribute, int>> bonuses;
    void Remove(int bonus) override {
      auto [attribute, amount] = bonuses[size_t(bonus)];
      levels[attribute].AddBonusAbsolute(-amount);
    }
  };
  std::shared_ptr<Home> m_home;
};
