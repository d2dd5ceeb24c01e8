#include "game/ui/monsters/MonsterCustomizationScreen/UIMonsterCustomizationTab.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "game/base/AudioManager.h"
#include "game/base/DataKeys.h"
#include "game/data/GameDataLookups.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MonsterHeads.h"
#include "game/ui/monsters/MonsterEditorScreen/UIMonsterEditorPopup.h"

namespace {
std::vector<const FamilySkinDef*> SkinsOf(const std::string& race) {
  std::vector<const FamilySkinDef*> families;
  for (const Asset<FamilySkinDef>& family : GameDataManager::Instance().MonsterSkinDefs)
    if (family->SkinDefs.contains(race)) families.push_back(family.operator->());
  return families;
}

/// Null if these colours haven't been generated yet.
const GeneratedChromaOption* OptionOf(const MonsterData& monster, const std::string& skin, int option) {
  auto options = monster.skinGeneratedChromas.find(skin);
  if (option < 1 || options == monster.skinGeneratedChromas.end()) return nullptr;
  auto& made = options->second[size_t(option - 1)];
  return made ? &*made : nullptr;
}

MonsterSkinData LookOf(const MonsterData& monster, const std::string& skin, int option) {
  MonsterSkinData look(monster.monsterRaceID, skin);
  look.SelectedChromaOption = OptionOf(monster, skin, option) ? option : 0;
  look.ApplySelectedGeneratedChroma(monster);
  return look;
}
}  // namespace

Task<> UIMonsterCustomizationTab::OnOpen() {
  m_userData->OnUserdDataChangedEvent.Connect(this, [this] { Show(false); });
  m_skinPurchaseController->OnSkinPurchased.Connect(this, [this] { OnSkinPurchased(); });
  m_tried = m_model->MonsterData->SelectedSkinData;
  std::vector<const FamilySkinDef*> families = SkinsOf(m_model->MonsterData->monsterRaceID);
  auto worn = std::ranges::find(families, m_tried.skinId.text(), &FamilySkinDef::Id);
  m_family = worn == families.end() ? families.front() : *worn;
  m_options = {{m_family->Id, m_tried.SelectedChromaOption}};
  m_isOpen = true;
  m_wornSkin.clear();
  Show(false);
  return DoneTask();
}

void UIMonsterCustomizationTab::OnClose() {
  m_userData->OnUserdDataChangedEvent.Disconnect(this);
  m_skinPurchaseController->OnSkinPurchased.Disconnect(this);
  auto* editor = object->Above<UIMonsterEditorPopup>();
  bool wasOpen = std::exchange(m_isOpen, false);  // this is called again when the menu ends, perhaps with another monster
  if (!editor || !wasOpen) return;
  MonsterData& monster = *m_model->MonsterData;
  if (!m_wornSkin.empty()) {
    monster.selectedSkin = m_wornSkin;
    monster.SelectedSkinData = m_worn;
    editor->Keep();
  }
  editor->ShowLook(monster.SelectedSkinData, true, false);
}

void UIMonsterCustomizationTab::Show(bool cry) {
  bool owned = m_userData->OwnsSkin(*m_family);
  if (owned) m_wornSkin = m_family->Id, m_worn = m_tried;
  const std::string& race = m_model->MonsterData->monsterRaceID;
  skinName->SetText(GetLocalizedValue(NameOfSkin(*m_family, race)));
  bool isCustomizable = m_family->SkinDefs.find(race)->second.Customizable();
  int gems = owned ? 0 : SkinPurchaseController::PriceOf(m_family->Id);
  buyPanel->SetActive(gems > 0);  // what the catalog doesn't sell can only be tried
  colours->SetActive(owned && isCustomizable);
  plain->SetActive(owned && !isCustomizable);
  if (gems > 0) price->Show(PlayfabKeys::CURRENCY_NAME_GEMS, gems);
  if (!owned && gems == 0) LogInfo("The catalog has no price for the skin {}", m_family->Id);
  ShowSkins();
  if (owned) ShowColours();
  if (auto* editor = object->Above<UIMonsterEditorPopup>()) editor->ShowLook(m_tried, owned, cry);
}

void UIMonsterCustomizationTab::ShowSkins() {
  std::vector<const FamilySkinDef*> families = SkinsOf(m_model->MonsterData->monsterRaceID);
  while (skins->childCount() < families.size())
    world().Instantiate(skinTemplate, skins.Get(), [&](Object& made) { m_injector->InjectAllComponents(made); });
  for (size_t i = 0; i < skins->childCount(); i++) {
    skins->Child(i)->SetActive(i < families.size());
    if (i >= families.size()) continue;
    const FamilySkinDef& family = *families[i];
    skins->Child(i)->name = family.Id;
    MonsterSkinData look = &family == m_family ? m_tried : LookOf(*m_model->MonsterData, family.Id, m_options[family.Id]);
    skins->Child(i)->Get<UISkinCollectionElementPanel>()->Show(family, look, m_userData->OwnsSkin(family), &family == m_family);
  }
}

void UIMonsterCustomizationTab::ShowColours() {
  std::vector<UIChromaElementPanel*> options = colours->AllBelow<UIChromaElementPanel>(true);
  for (size_t i = 0; i < options.size(); i++)
    options[i]->Show(*m_family, *m_model->MonsterData, int(i) == m_tried.SelectedChromaOption);
}

void UIMonsterCustomizationTab::OnSkinClicked(const FamilySkinDef* family) {
  m_family = family;
  m_tried = LookOf(*m_model->MonsterData, family->Id, m_options[family->Id]);
  Show(true);
}

void UIMonsterCustomizationTab::OnChromaOptionClicked(int option) {
  if (option > 0 && !OptionOf(*m_model->MonsterData, m_family->Id, option)) return OnChromaReRollButtonClicked(option);
  Wear(option);
}

void UIMonsterCustomizationTab::Wear(int option) {
  m_options[m_family->Id] = option;
  m_tried = LookOf(*m_model->MonsterData, m_family->Id, option);
  Show(false);
}

void UIMonsterCustomizationTab::OnChromaReRollButtonClicked(int option) {
  Ref<UIMonsterCustomizationTab> self = this;
  MonsterSkinData look = LookOf(*m_model->MonsterData, m_family->Id, option);
  m_gameUIFacade->OpenReRollConfirmationPopup(m_model->MonsterData, look, option, [self, option] {
    if (self) self->Wear(option);
  });
}

/// The monster already wears the new skin, and cheers.
void UIMonsterCustomizationTab::OnSkinPurchased() {
  m_audio->PlayOneShot("FashionShopPurchase");
  auto* editor = object->Above<UIMonsterEditorPopup>();
  MonsterView* figure = editor ? editor->object->Get<MonsterViewRenderController>()->monsterView() : nullptr;
  if (!figure) return;
  figure->Do(MonsterMotion::Idle);  // after the cheer
  figure->PlayAnimation("Cheer");
}

void UIMonsterCustomizationTab::OnBuyClicked() {
  if (price->CanPay()) m_gameUIFacade->OpenBuySkinConfirmationPopup(m_tried, {});
}

void UISkinCollectionElementPanel::Show(const FamilySkinDef& family, const MonsterSkinData& look, bool owned, bool chosen) {
  m_family = &family;
  selection->SetActive(chosen);
  price->object->SetActive(!owned);
  if (!owned) price->Show(PlayfabKeys::CURRENCY_NAME_GEMS, family.GemsPrice);
  SetImageWithMonsterHead(head, look).Forget();
}

void UIChromaElementPanel::Show(const FamilySkinDef& family, const MonsterData& monster, bool chosen) {
  bool isKnown = option == 0 || OptionOf(monster, family.Id, option);
  selection->SetActive(chosen);
  if (unknown) unknown->SetActive(!isKnown);
  if (price) price->Show(PlayfabKeys::CURRENCY_NAME_RAINBOW_STONES, family.ColorReRollPrice);
  head->object->Get<ImageEffect>()->SetEffectColor({0.16f, 0.08f, 0.32f, 1}, isKnown ? 0.f : 0.85f);
  SetImageWithMonsterHead(head, LookOf(monster, family.Id, option)).Forget();
}
