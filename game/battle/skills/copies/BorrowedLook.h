#pragma once
#include "game/battle/IBattleView.h"
#include "game/battle/skills/SkillControllerBase.h"
#include "game/records/monsters/MonsterSkinData.h"

/// On a client: another monster's look, darkened, which stands in for the own one while a copied skill is cast.
class BorrowedLook : public Owner {
 public:
  explicit BorrowedLook(const SkillControllerBase& skill) : m_skill(&skill) {}
  ~BorrowedLook() override;

  /// Makes it in time; the one before goes.
  void Prepare(const MonsterSkinData& skin);
  /// As soon as it is there.
  void Show();
  void Hide();

 private:
  static Task<> MakeView(Ref<BorrowedLook> look, MonsterSkinData skin);
  IMonsterView* OwnView() const;
  void SetView(Ref<IMonsterView> view);
  void Apply();

  Ref<const SkillControllerBase> m_skill;
  MonsterSkinData m_skin;  // what is wanted
  Ref<IMonsterView> m_view;
  bool m_isWanted = false, m_isShown = false;
};
