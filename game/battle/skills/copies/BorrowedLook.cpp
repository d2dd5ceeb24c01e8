#include "game/battle/skills/copies/BorrowedLook.h"

#include "engine/base/Waits.h"
#include "game/battle/Battle.h"
#include "game/battle/monster/MonsterController.h"

BorrowedLook::~BorrowedLook() {
  if (m_view) m_view->Destroy();
}

void BorrowedLook::Prepare(const MonsterSkinData& skin) {
  if (skin == m_skin) return;
  m_skin = skin;
  if (m_view) m_view->Destroy();
  m_view = nullptr;
  if (!skin.monsterRaceId.empty()) MakeView(this, skin).Forget();
}

/// It has no owner: if the view is ready when nobody wants it any more, it must still be removed.
Task<> BorrowedLook::MakeView(Ref<BorrowedLook> look, MonsterSkinData skin) {
  co_await Until([look] { return !look || look->OwnView(); });
  if (!look) co_return;
  MonsterController& monster = look->m_skill->monster();
  Ref<IMonsterView> view = co_await monster.CurrentBattle()->view->CreateMonsterView(monster, skin);
  if (!view) co_return;
  if (look && look->m_skin == skin)
    look->SetView(view);
  else
    view->Destroy();
}

IMonsterView* BorrowedLook::OwnView() const {
  MonsterController* monster = m_skill ? m_skill->OwnerMonster() : nullptr;  // null if the monster has ended before its skills
  Battle* battle = monster ? monster->CurrentBattle() : nullptr;
  return battle && battle->view ? battle->view->GetMonsterView(*monster).Get() : nullptr;
}

void BorrowedLook::SetView(Ref<IMonsterView> view) {
  m_view = view;
  m_view->AddColorTint({0.1f, 0.1f, 0.1f, 0.75f});
  m_view->HideSprite();
  IMonsterView* own = OwnView();
  if (!own) return;
  own->PlayedAnimationEvent.Disconnect(this);
  own->PlayedAnimationEvent.Connect(this, [this](const std::string& name) {
    if (!m_view || !OwnView()) return;
    m_view->SetAnimationSpeed(OwnView()->GetAnimationSpeed());
    m_view->PlayAnimation(name);
  });
  own->MonsterViewSetActiveEvent.Disconnect(this);
  own->MonsterViewSetActiveEvent.Connect(this, [this] {
    if (m_view) m_view->HideSprite();
  });
  if (m_isWanted) Apply();
}

void BorrowedLook::Show() {
  m_isWanted = true;
  if (m_view) Apply();
}

void BorrowedLook::Apply() {
  IMonsterView* own = OwnView();
  if (!own) return;
  m_isShown = true;
  own->HideSprite();
  m_view->ChangeToMainSprite();
  if (Ref<IFXController> effects = m_skill->monster().CurrentBattle()->view->GetFXController(m_skill->monster()))
    effects->PlaySkillFX(*m_skill, StateTags::CAST);
}

void BorrowedLook::Hide() {
  m_isWanted = false;
  IMonsterView* own = OwnView();
  if (!std::exchange(m_isShown, false) || !own) return;
  own->ChangeToMainSprite();
  if (m_view) m_view->HideSprite();
  if (Ref<IFXController> effects = m_skill->monster().CurrentBattle()->view->GetFXController(m_skill->monster()))
    effects->PlaySkillFX(*m_skill, StateTags::ATTACK);
}
