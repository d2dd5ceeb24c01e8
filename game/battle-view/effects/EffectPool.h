#pragma once
#include <vector>

#include "engine/animation/ClipPlayer.h"
#include "engine/objects/TemplateData.h"
#include "engine/render/world/Particles.h"
#include "engine/render/world/Ray.h"
#include "engine/render/world/SpriteRenderer.h"
#include "engine/render/world/Trail.h"

class MonsterView;

/// A part of a look that reaches from who brings it to somebody else.
class IConnectedPrefab {
 public:
  virtual ~IConnectedPrefab() = default;
  virtual void Initialize(MonsterView& origin, MonsterView& target) = 0;
};

/// On an object of the pool: lets all that moves in it keep one time and one size.
class PooledEffect : public Component {
 public:
  /// Once, when it has been made.
  void Learn();
  /// 0: it stands still, as in a frozen battle.
  void SetTimeScale(float scale);
  /// Pieces, ribbons and rays grow with the object.
  void SetSize(float size);
  /// The picture of the skill or buff, wherever a SkillSign stands. None leaves the effect's own.
  void SetSign(const Asset<Sprite>& sign);
  void Connect(MonsterView& origin, MonsterView& target);

 private:
  template <class T> struct Part {
    Ref<T> part;
    float first, second;  // as the template has them
  };
  struct Grains {
    Ref<Particles> particles;
    Range diameter;
    float gravity;
  };
  std::vector<Grains> m_grains;
  std::vector<Part<Trail>> m_trails;        // width
  std::vector<Part<Ray>> m_rays;            // width, edge
  std::vector<Part<ClipPlayer>> m_players;  // speed
  std::vector<Ref<class SkillSign>> m_signs;
  std::vector<IConnectedPrefab*> m_connected;  // below this object, as long as it lives
  float m_timeScale = 1, m_size = 1;
  COMPONENT(PooledEffect, Component)
};

/// Beside Particles or a SpriteRenderer: shows the picture of the skill that the effect belongs to.
class SkillSign : public Component {
 public:
  void Show(const Asset<Sprite>& sign);

 protected:
  void OnCreate() override { m_home = object->transform.localPosition(); }
  void OnLateUpdate(float) override;

 private:
  float highest = 1;  // share of the screen's height: above it lie the battle's bars
  Vec3 m_home{0};
  Asset<Sprite> m_own;  // as the template has it
  bool m_knowsOwn = false;
  COMPONENT(SkillSign, Component, FIELDS(highest))
};

/// On an effect that takes others out of the pool while it is shown.
class IEffectBorrower {
 public:
  virtual ~IEffectBorrower() = default;
  virtual const Template& Borrows() const = 0;
};

/// Keeps the objects of effects, so that none is made while a battle is fought. Whoever takes one owns it until it is given back,
/// whether it is switched on or not.
class EffectPool {
 public:
  /// They lie below that object.
  explicit EffectPool(Object& home) : m_home(&home) {}
  /// Switched off; the borrower places it and switches it on. Made anew when all of its kind are lent.
  PooledEffect& Lend(const Template& effect);
  void GiveBack(PooledEffect& effect);
  /// So many of a kind are there from now on, with those that they will borrow.
  void Prepare(const Template& effect, int count);
  /// The first that is lent of that kind; none if there is none.
  PooledEffect* FindLent(const Template& effect) const;
  size_t CountLent() const;
  size_t Count() const { return m_entries.size(); }

 private:
  struct Entry {
    Template source;
    Ref<PooledEffect> effect;
    bool lent = false;
  };
  Entry& Make(const Template& effect);
  Ref<Object> m_home;
  std::vector<Entry> m_entries;
};
