#include "tools/gallery/SampleTrainers.h"

#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"
#include "engine/ui/Image.h"
#include "game/data/GameDataManager.h"
#include "game/figures/portraits/CharacterHeadshotHelper.h"
#include "game/figures/portraits/ProfilePictureCacheService.h"

void SampleTrainers::OnCreate() {
  Template source = Assets().Now<TemplateData>("TrainerCharacter");
  for (size_t i = 0; i < names.size(); i++) {
    float x = float(int(i) % columns) - float(columns - 1) / 2, y = -float(int(i) / columns);
    Ref<Object> made = world().Instantiate(source, object, [&](Object& trainer) {
      trainer.transform.SetLocalPosition({x * apart, y * 2.1f, 0});
      trainer.transform.SetLocalRotation(TurnAbout({0, 1, 0}, turn + float(int(i) * 7 % 3 - 1) * 9));
    });
    m_trainers.push_back(made->Get<Character>());
    Dress(m_trainers.back(), names[i], i < wears.size() ? wears[i] : "").Forget();
  }
}

Task<BotVisualsGenerator::Look> LookOfBot(std::string name, int fame) {
  GameDataManager& data = GameDataManager::Instance();
  if (data.TrainerVisualDefs.empty() || !data.TrainerCategoryDefs) co_await data.LoadGameAssets();
  co_return BotVisualsGenerator::GenerateVisuals(name, fame, data.TrainerVisualDefs, *data.TrainerColorOptions,
                                                 data.TrainerCategoryDefs->Categories);
}

/// Changes looks without waiting until the last one is on.
Task<> SampleTrainers::Hurry(Ref<Character> trainer, size_t next) {
  for (double end = Time().game + hurry; Time().game < end; next++) {
    BotVisualsGenerator::Look look = co_await LookOfBot(names[next % names.size()], fame);
    trainer->Initialize(look.Skin, look.Outfit).Forget();
    co_await NextFrame();
  }
}

Task<> SampleTrainers::Dress(Ref<Character> trainer, std::string name, std::string garment) {
  co_await Hurry(trainer, std::hash<std::string>()(name));
  BotVisualsGenerator::Look look = co_await LookOfBot(name, fame);
  if (age >= 0) look.Skin.kidAdultBlendFactor = age;
  std::vector<std::string>& clothes = look.Outfit.equippedClothes;
  if (!garment.empty()) clothes.insert(clothes.begin(), (look.Skin.gender == Gender::FEMALE ? "f_" : "m_") + garment);
  co_await trainer->Initialize(look.Skin, look.Outfit);
  if (!state.empty()) trainer->PlayAnimation(state);
}

void SampleTrainers::Play(std::string what) {
  for (const Ref<Character>& trainer : m_trainers) trainer->PlayAnimation(what);
}

void SamplePortraits::OnCreate() { Fill().Forget(); }

Task<> SamplePortraits::Fill() {
  Owned<ProfilePictureCacheService> cache = Make<ProfilePictureCacheService>();
  Injector injector("portraits");
  injector.Bind(cache);
  Ref<Object> helper = world().Instantiate(Assets().Now<TemplateData>("CharacterHeadshotHelper"));
  injector.Inject(*helper->Get<CharacterHeadshotHelper>());
  for (const std::string& name : names) {
    BotVisualsGenerator::Look look = co_await LookOfBot(name, 500);
    Asset<Sprite> portrait = co_await helper->Get<CharacterHeadshotHelper>()->GetCharacterHeadshot(name, look.Skin, look.Outfit);
    world().Create(name, object)->Add<Image>().SetSprite(portrait);
  }
  world().Destroy(helper);
}
