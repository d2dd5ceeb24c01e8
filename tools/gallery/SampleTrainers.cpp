#include "tools/gallery/SampleTrainers.h"

#include "engine/objects/World.h"
#include "game/data/GameDataManager.h"
#include "game/figures/trainer/BotVisualsGenerator.h"

void SampleTrainers::OnCreate() {
  Template source = Assets().Now<TemplateData>("TrainerCharacter");
  for (size_t i = 0; i < names.size(); i++) {
    float x = float(int(i) % columns) - float(columns - 1) / 2, y = -float(int(i) / columns);
    Ref<Object> made = world().Instantiate(source, object, [&](Object& trainer) {
      trainer.transform.SetLocalPosition({x * apart, y * 2.1f, 0});
      trainer.transform.SetLocalRotation(TurnAbout({0, 1, 0}, turn + float(int(i) * 7 % 3 - 1) * 9));
    });
    m_trainers.push_back(made->Get<Character>());
    Dress(m_trainers.back(), names[i]).Forget();
  }
}

Task<> SampleTrainers::Dress(Ref<Character> trainer, std::string name) {
  GameDataManager& data = GameDataManager::Instance();
  if (data.TrainerVisualDefs.empty() || !data.TrainerCategoryDefs) {
    Task<bool> loading = data.LoadGameAssets();
    co_await loading;
  }
  auto look = BotVisualsGenerator::GenerateVisuals(name, fame, data.TrainerVisualDefs, *data.TrainerColorOptions,
                                                   data.TrainerCategoryDefs->Categories);
  if (age >= 0) look.Skin.kidAdultBlendFactor = age;
  Task<> dressing = trainer->Initialize(look.Skin, look.Outfit);
  co_await dressing;
  if (!state.empty()) trainer->PlayAnimation(state);
}

void SampleTrainers::Play(std::string what) {
  for (const Ref<Character>& trainer : m_trainers) trainer->PlayAnimation(what);
}
