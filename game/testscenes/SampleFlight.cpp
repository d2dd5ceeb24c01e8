#include "game/testscenes/SampleFlight.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Tween.h"
#include "engine/assets/AssetStore.h"
#include "engine/objects/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace {
Vec3 MiddleOf(const Object& shown) {
  std::array<Vec3, 4> corners = shown.rect()->Corners();
  return (corners[0] + corners[2]) / 2.f;
}

std::string Written(int amount) {
  std::string digits = std::to_string(amount);
  if (digits.size() > 3) digits.insert(digits.size() - 3, " ");
  return digits;
}

/// In ten steps, with a small jump at each.
void CountIn(Object& counter, int before, int amount) {
  int steps = std::min(amount, 10);
  auto done = std::make_shared<int>(0);
  Ref<Object> shown = &counter;
  Ref<Label> text = counter.Below<Label>();
  Tween(counter, 0, 1, 0.125f, [=](float t) {
    shown->transform.SetLocalScale(1 + 0.09f * std::sin(t * 3.14159f));
  }).Repeat(steps, [=] { text->SetText(Written(before + amount * ++*done / steps)); });
}
}  // namespace

void SampleFlight::Fly() {
  Object& slot = *world().Named("Slot1");
  slot.Find("Unlocked")->SetActive(false);
  slot.Find("Empty")->SetActive(true);
  Send("ui_icons/coin", slot, *world().Named("Gold"), 12450, 240, 0.2f);
  Send("ui_icons/gem", slot, *world().Named("Gems"), 380, 6, 0.5f);
}

void SampleFlight::Send(const std::string& icon, Object& from, Object& counter, int before, int amount, float delay) {
  Vec3 start = MiddleOf(from), end = MiddleOf(*counter.Find("Icon"));
  float unit = glm::length(from.rect()->Corners()[3] - from.rect()->Corners()[0]) / from.rect()->width();
  int count = std::min(amount, 10);
  for (int i = 0; i < count; i++) {
    Object& piece = *world().Create("Flying", world().Named("Toasts"));
    piece.NeedRect().SetSize({78, 78});
    piece.Add<Image>().SetSprite(Assets().Now<Sprite>(icon));
    piece.transform.SetPosition(start);
    piece.transform.SetLocalScale(0);
    float way = 2.4f * float(i);  // each leaves the chest in a direction of its own
    Vec3 side = start + Vec3(std::cos(way) * 210, 170 + std::sin(way) * 110, 0) * unit;
    Ref<Object> flying = &piece, goal = &counter;
    Tween(piece, 0, 1, 0.8f,
          [=](float t) {
            float u = 1 - t;
            flying->transform.SetPosition(u * u * u * start + 3 * u * u * t * side + 3 * u * t * t * side + t * t * t * end);
            flying->transform.SetLocalScale(std::min(1.f, t * 5) * (1.15f - 0.35f * t));
          })
        .SetEase(Ease::InOutSine)
        .Delay(delay + 0.07f * float(i))
        .Then([=] {
          if (i == 0) CountIn(*goal, before, amount);
          flying->world().Destroy(flying);
        });
  }
}
