#include "game/battle-view/hud/UIDamageInfoManager.h"

#include "game/battle-view/BattleView.h"
#include "game/battle/Battle.h"
#include "game/battle/monster/MonsterController.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"

void UIDamageInfoManager::Initialize(MonsterController& monster, BattleView& view) {
  m_monster = &monster;
  m_view = &view;
  m_numbers = std::make_unique<SimplePool>(m_number, 6, true, object);
  monster.EventDamageReceived.Connect(this, [this](const DamageEventData& event) {
    m_waiting.push_back(event);
    if (event.HasFlag(DamageFlags::Interrupted)) ShowBrokenCast();
  });
  monster.OnStateChangedEvent.Connect(this, [this](StateTags state, MonsterController&) {
    if (state != StateTags::MOVE) return;
    for (UIDamageMarker* shown : object->AllBelow<UIDamageMarker>()) shown->StayHere();  // where the monster was hit
  });
  monster.MonsterDiedEvent.Connect(this, [this](MonsterController& fallen) {
    BattleMonsterView* shown = m_view->ViewOf(fallen);
    if (!shown) return;
    m_koText->object->SetActive(true);
    m_koText->Show(shown->figure(), IsClose() && !fallen.IsInLocalTeam() ? 1 : 0);  // else it could cover the player's
  });
}

void UIDamageInfoManager::ShowBrokenCast() {
  BattleMonsterView* shown = m_view->ViewOf(*m_monster);
  SkillControllerBase* skill = m_monster->CurrentSkill();
  if (!shown || !skill || m_monster->CurrentStateTag() != StateTags::CAST) return;
  for (const Ref<Image>& half : {m_brokenCast->icon(), m_brokenCast->otherHalfOfIcon()})
    SetImageWithSkillIcon_ByIndex_Async(half, skill->GetDisplayableIconIndex_Cast()).Forget();
  m_brokenCast->object->SetActive(true);
  m_brokenCast->Show(shown->figure(), LiesAtRight() ? 1 : -1, LiesAtRight());  // above the number
}

void UIDamageInfoManager::OnUpdate(float) {
  if (m_waiting.empty() || !m_monster || !m_view) return;
  BattleMonsterView* shown = m_view->ViewOf(*m_monster);
  if (!shown) return;
  for (const DamageEventData& event : std::exchange(m_waiting, {})) Show(event, shown->figure());
}

namespace {
/// Writes the amount in the colour of its kind.
std::string AmountOf(const DamageEventData& event) {
  std::string amount = std::to_string(event.amount);
  if (event.HasFlag(DamageFlags::Dodged)) return "<color=#d83c34>" + GetLocalizedValue("battle_miss") + "</color>";
  if (event.HasFlag(DamageFlags::Heal)) return "<color=#4fc62a>" + amount + "</color>";
  if (event.HasFlag(DamageFlags::Energy)) return "<color=#2a9ef5>+" + amount + "</color>";
  if (event.HasFlag(DamageFlags::DamageAbsortion)) return "<color=#D634FF>" + amount + "</color>";
  return amount;
}
}  // namespace

bool UIDamageInfoManager::LiesAtRight() const { return m_monster->IsInLocalTeam() != IsClose(); }

bool UIDamageInfoManager::IsClose() const {
  constexpr float close = 6;
  const MonsterController* other = m_monster->CurrentBattle()->GetFirstEnemy(*m_monster);
  if (!other) return false;
  auto runs = [](const MonsterController& monster) { return monster.CurrentStateTag() == StateTags::MOVE; };
  return runs(*m_monster) || runs(*other) ||
         std::abs(other->Body().ShownPosition().z - m_monster->Body().ShownPosition().z) < close;
}

void UIDamageInfoManager::Show(const DamageEventData& event, MonsterView& over) {
  static constexpr std::array places = {0, 1, -1, 2, -2};
  if (event.amount < 0 || event.HasFlag(DamageFlags::Interrupted)) return;
  if (m_numbers->GetActiveCount() == 0) m_nextPlace = 0;
  UIDamageMarker& marker = *m_numbers->Get()->Get<UIDamageMarker>();
  bool missed = event.HasFlag(DamageFlags::Dodged);
  bool isGood =
      event.HasFlag(DamageFlags::Heal) || event.HasFlag(DamageFlags::Energy) || event.HasFlag(DamageFlags::DamageAbsortion);
  bool hurts = !missed && !isGood;  // this text has a red edge
  marker.SetAmountText(hurts ? AmountOf(event) : "");
  marker.SetMissedText(hurts ? "" : AmountOf(event));
  marker.SetConditionText(event.HasFlag(DamageFlags::Critical) ? GetLocalizedValue("battle_critical") : "");
  SetIcon(event, marker);
  marker.StayClearOf(m_monster->CurHP() <= 0 ? m_koText.Get() : nullptr);
  marker.Show(over, places[m_nextPlace++ % places.size()], LiesAtRight());
  if (missed) marker.StayHere();
}

void UIDamageInfoManager::SetIcon(const DamageEventData& event, const UIDamageMarker& marker) {
  bool isSkill = event.HasFlag(DamageFlags::FromSkill), isKnown = event.skillOrBuffId != -1;
  bool hasIcon = event.customIconIndex != -1 || (isKnown && (isSkill || event.HasFlag(DamageFlags::FromBuff)));
  marker.icon()->object->SetActive(hasIcon);
  if (!hasIcon) return;
  Task<Icon> icon = event.customIconIndex != -1 ? GetSkillIconFromIndex(event.customIconIndex)
                    : isSkill                   ? GetIconForSkill(event.skillOrBuffId)
                                                : GetIconForBuff(event.skillOrBuffId);
  ShowWhenLoaded(marker.icon(), icon).Forget();
}
