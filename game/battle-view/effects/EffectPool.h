#pragma once
#include <vector>

#include "engine/animation/ClipPlayer.h"
#include "engine/objects/TemplateData.h"
#include "engine/render/world/Particles.h"
#include "engine/render/world/Ray.h"
#include "engine/render/world/SpriteRenderer.h"
#include "engine/render/world/Trail.h"

class MonsterView;

/// A part of an effect that reaches from one monster to another.
class IConnectedPrefab {
 public:
  virtual ~IConnectedPrefab() = default;
  virtual void Initialize(MonsterView& origin, MonsterView& target) = 0;
};

/// On each object of the pool: sets the speed and the size of everything in it.
class PooledEffect : public Component {
 public:
  /// Called once, when the object has been made.
  void Learn();
  /// With 0 it stands still, as in a frozen battle.
  void SetTimeScale(float scale);
  /// Particles, trails and rays don't follow an object's scale by themselves.
  void SetSize(float size);
  /// Shows the picture of the skill or buff wherever the effect has a SkillSign. An empty one brings back the effect's own
  /// picture.
  void SetSign(const Asset<Sprite>& sign);
  void Connect(MonsterView& origin, MonsterView& target);

 private:
  template <class T> struct Part {
    Ref<T> part;
    float first, second;  // the template's values
  };
  struct Grains {
    Ref<Particles> particles;
    Range diameter;
    float gravity;
  };
  std::vector<Grains> m_grains;
  std::vector<Part<Trail>> m_trails;        // `first` is its width
  std::vector<Part<Ray>> m_rays;            // `first` is its width, `second` its edge
  std::vector<Part<ClipPlayer>> m_players;  // `first` is its speed
  std::vector<Ref<class SkillSign>> m_signs;
  std::vector<IConnectedPrefab*> m_connected;  // they belong to objects below this one
  float m_timeScale = 1, m_size = 1;
  COMPONENT(PooledEffect, Component)
};

/// Beside Particles or a SpriteRenderer: shows the picture of the skill or buff to which the effect belongs.
class SkillSign : public Component {
 public:
  void Show(const Asset<Sprite>& sign);

 protected:
  void OnCreate() override { m_home = object->transform.localPosition(); }
  void OnLateUpdate(float) override;

 private:
  float highest = 1;  // share of the screen's height that it may reach; the battle's bars are above that
  Vec3 m_home{0};
  Asset<Sprite> m_own;  // the template's picture
  bool m_knowsOwn = false;
  COMPONENT(SkillSign, Component, FIELDS(highest))
};

/// For an effect that takes another one out of the pool while it is shown.
class IEffectBorrower {
 public:
  virtual ~IEffectBorrower() = default;
  virtual const Template& Borrows() const = 0;
};

/// Keeps the objects of effects, so that none must be made during a battle. An object that was lent belongs to the borrower until
/// it is given back, even if it is switched off.
class EffectPool {
 public:
  /// `home` becomes the parent of all its objects.
  explicit EffectPool(Object& home) : m_home(&home) {}
  /// Lends an object, which is switched off. If all of its kind are lent, another one is made.
  PooledEffect& Lend(const Template& effect);
  void GiveBack(PooledEffect& effect);
  /// Makes objects until there are so many of this kind. If they borrow others, those are made, too.
  void Prepare(const Template& effect, int count);
  /// The first object of this kind that is lent. Null if there is none.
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
