#include <algorithm>

#include "engine/base/Random.h"
#include "engine/device/App.h"
#include "game/base/DataKeys.h"
#include "game/contracts/IMonsterServices.h"
#include "game/contracts/ScreenModels.h"
#include "game/data/GameDataLookups.h"
#include "game/data/MonsterGrowth.h"
#include "game/data/MonsterRepair.h"
#include "game/data/PlayerInventory.h"
#include "game/data/PlayerTeams.h"
#include "game/ui/common/GameData_sample.h"
#include "game/ui/monsters/SkinPurchaseController.h"

namespace {
bool Refuses() { return std::ranges::count(App().arguments, "--refuse") > 0; }

/// Carries out all requests a moment later.
class SampleMonsterServices : public Owner,
                              public ILevelUpMonsterService,
                              public IEvolveMonsterService,
                              public ILearnSkillService,
                              public IRecolorMonsterService,
                              public IPurchaseSkinService {
 public:
  using Interfaces =
      Implements<ILevelUpMonsterService, IEvolveMonsterService, ILearnSkillService, IRecolorMonsterService, IPurchaseSkinService>;

  Task<bool> LevelUpMonster(std::shared_ptr<MonsterData> monster) override {
    co_await Seconds(0.6f);
    if (Refuses()) co_return {};
    m_userData->Charge(PlayfabKeys::CURRENCY_NAME_GOLD, MonsterGrowth(*monster).gold);
    monster->level++;
    ValidateSkills(*monster, true);
    AutoAssignAttributePoints(*monster);
    Tell(*monster);
    co_return true;
  }
  Task<bool> EvolveMonster(std::shared_ptr<MonsterData> monster) override {
    co_await Seconds(0.6f);
    const MonsterEvolutionDef* evolution = MonsterGrowth(*monster).evolution;
    if (Refuses() || !evolution) co_return {};
    m_userData->Charge(PlayfabKeys::CURRENCY_NAME_GOLD, evolution->gold);
    BecomeRace(*m_userData, *monster, evolution->evoMonsterRaceID);
    m_userData->OnUpdatePlayerData();
    co_return true;
  }
  Task<bool> LearnSkill(std::shared_ptr<MonsterData> monster, int skillId) override {
    co_await Seconds(0.6f);
    if (Refuses()) co_return {};
    monster->learnedSkills.push_back(skillId);
    Tell(*monster);
    co_return true;
  }
  Task<std::optional<GeneratedChromaOption>> RecolorMonster(int, std::shared_ptr<MonsterData> monster,
                                                            const FamilySkinDef& skin) override {
    co_await Seconds(0.6f);
    if (Refuses()) co_return {};
    m_userData->Charge(PlayfabKeys::CURRENCY_NAME_RAINBOW_STONES, skin.ColorReRollPrice);
    const std::vector<Chroma_v2>& palettes = skin.SkinDefs.find(monster->monsterRaceID.text())->second.Chromas_v2;
    GeneratedChromaOption option;
    option.chromaIndex = Random().Whole(palettes.size() > 1 ? 1 : 0, int(palettes.size()) - 1);
    for (size_t slot = 0; slot < option.colorIndices.size(); slot++)
      if (int count = int(palettes[size_t(option.chromaIndex)].colors[slot].size()); count > 1)
        option.colorIndices[slot] = Random().Whole(0, count - 1);
    co_return option;
  }
  Task<BuyShopItemResponse> PurchaseSkin(ItemDefinition item) override {
    co_await Seconds(0.6f);
    BuyShopItemResponse answer;
    answer.success = !Refuses();
    answer.grantedItem.ItemId = item.ItemId;
    if (!answer.success) co_return answer;
    m_userData->Charge(PlayfabKeys::CURRENCY_NAME_GEMS, item.VirtualCurrencyPrices[PlayfabKeys::CURRENCY_NAME_GEMS]);
    AddSkin(*m_userData, answer.grantedItem);
    m_userData->OnUpdatePlayerData();
    co_return answer;
  }

 private:
  void Tell(const MonsterData& monster) {
    KeepEquipment(*m_userData, monster);
    m_userData->OnUpdatePlayerData();
  }
  Ref<UserData> m_userData;
  DESCRIBE(SampleMonsterServices, Nothing, INJECTED(m_userData))
};

/// Gives the skins prices, unless a backend has already told them.
void NeedSkinsForSale() {
  std::vector<ItemDefinition>& catalog = GameDataManager::Instance().LegacyCatalog;
  if (std::ranges::count(catalog, "MonsterSkin", &ItemDefinition::ItemClass)) return;
  for (const Asset<FamilySkinDef>& skin : GameDataManager::Instance().MonsterSkinDefs) {
    ItemDefinition& item = catalog.emplace_back();
    item.ItemId = "MonsterSkin_" + skin->Id;
    item.ItemClass = "MonsterSkin";
    if (skin->GemsPrice > 0) item.VirtualCurrencyPrices = {{PlayfabKeys::CURRENCY_NAME_GEMS, skin->GemsPrice}};
  }
}

/// Gives the player, and the services for the monsters.
UserData& MonsterOwner(SampleData& data) {
  UserData& player = SamplePlayer(data);
  if (data.Has<ILevelUpMonsterService>()) return player;
  NeedSkinsForSale();
  data.Add<SampleMonsterServices>();
  data.Add<SkinPurchaseController>();
  return player;
}

/// Gives the last monster if the player has fewer.
std::shared_ptr<MonsterData> Chosen(SampleData& data, int number) {
  const MonsterList& owned = MonsterOwner(data).MonsterPool;
  return owned[std::min(size_t(number), owned.size() - 1)];
}

void SampleTeams(SampleData& data) { MonsterOwner(data); }

void SampleEditor(SampleData& data) { data.Get<UIMonsterEditorModel>().MonsterData = MonsterOwner(data).MonsterPool.front(); }

void SampleLevelUp(SampleData& data) {
  auto& model = data.Get<UILevelUpWindowModel>();
  model.MonsterData = Chosen(data, 5);
  MonsterGrowth now(*model.MonsterData);
  model.HpDifference = now.nextHp - now.hp;
  model.AttributePointsDifference = now.nextPoints - now.points;
}

void SampleEvolution(SampleData& data) { data.Get<UIEvolutionWindowModel>().MonsterData = Chosen(data, 0); }

void SampleRecolour(SampleData& data) {
  auto& model = data.Get<UIMonsterRecolorWindowModel>();
  model.MonsterData = Chosen(data, 0);
  model.SkinConfig = model.MonsterData->SelectedSkinData;
  model.FamilySkinDef = GetBaseSkinForMonster("2").operator->();
  model.ChromaOption = 1;
}

void SampleSkill(SampleData& data) {
  auto& model = data.Get<SkillInfoPopupModel>();
  model.MonsterData = Chosen(data, 0);
  model.SkillId = 31;  // is for sale
}

void SampleNickname(SampleData& data) {
  auto& model = data.Get<UIMonsterNicknameSelectionPopupModel>();
  model.Name = "Blazelynx";
  model.Nickname = "Sunny";
}

void SampleReRoll(SampleData& data) {
  auto& model = data.Get<UIReRollConfirmationPopupModel>();
  model.MonsterData = Chosen(data, 0);
  model.MonsterData->skinGeneratedChromas["base"][0] = GeneratedChromaOption{1, {}};
  model.TempMonsterSkinData = model.MonsterData->SelectedSkinData;
  model.TempMonsterSkinData.SelectedChromaOption = model.ChromaOption = 1;
  model.TempMonsterSkinData.ApplySelectedGeneratedChroma(*model.MonsterData);
}

void SampleSkinPurchase(SampleData& data) {
  MonsterOwner(data);
  data.Get<UISkinBuyConfirmationPopupModel>().monsterSkinData = MonsterSkinData("2", "dusk");
}

const ScreenSamples monsters{
    {"TeamEditorScreen", SampleTeams},
    {"MonsterEditorScreen", SampleEditor},
    {"MonsterInfoScreen", SampleEditor},
    {"MonsterAttributesScreen", SampleEditor},
    {"MonsterSkillsScreen", SampleEditor},
    {"MonsterStyleScreen", SampleEditor},
    {"MonsterCustomizationScreen", SampleEditor},
    {"MonsterLevelUpWindow", SampleLevelUp},
    {"MonsterEvolutionWindow", SampleEvolution},
    {"MonsterRecolorWindow", SampleRecolour},
    {"SkillInfoPopup", SampleSkill},
    {"TeamDetailsViewer", SampleTeams},
    {"MonsterNicknameSelectionPopup", SampleNickname},
    {"ReRollConfirmationPopup", SampleReRoll},
    {"SkinBuyConfirmationPopup", SampleSkinPurchase},
};
}  // namespace
