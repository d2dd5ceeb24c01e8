#include "tools/gallery/SampleMotion.h"

#include "engine/animation/Tween.h"
#include "engine/objects/World.h"
#include "engine/ui/Label.h"
#include "game/ui/framework/widgets/UIParticlesToTarget.h"

namespace {
struct NumberData : CollectionDataBase {
  int number;
  explicit NumberData(int value) : number(value) {}
};

Vec3 MiddleOf(const Object& shown) {
  std::array<Vec3, 4> corners = shown.rect()->Corners();
  return (corners[0] + corners[2]) / 2.f;
}
}  // namespace

void SampleCardPanel::OnStart() {
  UICollectionElementPanel::OnStart();
  SetData(std::make_shared<NumberData>(number)).Forget();
  EnableInteraction();
}

Task<> SampleCardPanel::SetData(CollectionData data) {
  object->Below<Label>()->SetText(std::to_string(static_cast<const NumberData&>(*data).number));
  return UICollectionElementPanel::SetData(std::move(data));
}

void SampleFlyer::Fly() {
  Object& canvas = *object->parent();
  Ref<Object> flying = world().Instantiate(flight, &canvas);
  flying->transform.SetPosition(MiddleOf(*object));
  UIParticlesToTarget& pull = *flying->Get<UIParticlesToTarget>();
  pull.Initialize(MiddleOf(*counter->Find("Icon")));
  pull.onFirstParticleArrived.Connect(counter.Get(), [counted = counter] {
    Tween(*counted, 0, 1, 0.125f, [counted](float share) {
      counted->transform.SetLocalScale(1 + 0.09f * std::sin(share * 3.14159f));
    }).Repeat(10);
  });
  flying->Get<Particles>()->Restart();
  world().After(*flying, 2, [flying] { flying->world().Destroy(flying); });
}
