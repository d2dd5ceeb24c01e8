#pragma once
#include "game/battle/IBattleView.h"
#include "game/battle/skills/SkillControllerBase.h"
#include "game/records/monsters/MonsterSkinData.h"

/// Client: shows a monster as another one, darkened, while it casts a copied skill.
class BorrowedLook : public Owner {
 public:
  explicit BorrowedLook(const SkillControllerBase& skill) : m_skill(&skill) {}
  ~BorrowedLook() override;

  /// Makes the other appearance before it is needed, in place of the last one.
  void Prepare(const MonsterSkinData& skin);
  /// Shows the other appearance as soon as it is ready.
  void Show();
  void Hide();

 private:
  static Task<> MakeView(Ref<BorrowedLook> look, MonsterSkinData skin);
  IMonsterView* OwnView() const;
  void SetView(Ref<IMonsterView> view);
  void Apply();

  Ref<const SkillControllerBase> m_skill;
  MonsterSkinData m_skin;  // the skin that is wanted now
  Ref<IMonsterView> m_view;
  bool m_isWanted = false, m_isShown = false;
};
