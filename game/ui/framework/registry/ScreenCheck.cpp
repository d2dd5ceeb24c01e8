#include "game/ui/framework/registry/ScreenCheck.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <cmath>
#include <limits>
#include <map>

#include "engine/audio/Audio.h"
#include "engine/audio/Source.h"
#include "engine/device/Display.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Label.h"
#include "engine/ui/Shapes.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/driver/SeenObjects.h"

std::vector<std::string> UnreadableTexts(float smallest) {
  constexpr float tolerance = 2;  // in units
  std::vector<std::string> findings;
  for (const SeenObject& seen : SeenObjects()) {
    Label* label = seen.object->Get<Label>();
    if (!label || !label->enabled() || label->text().empty()) continue;
    const TextLayout& lines = label->Lines();
    Vec2 room = seen.object->rect()->size();
    bool isCut = lines.isCut || lines.extent.x > room.x + tolerance || lines.extent.y > room.y + tolerance;
    if (isCut || lines.size < smallest)
      findings.push_back(seen.object->LogName() + (isCut ? " cuts off \"" : " is too small to read: \"") + label->text() + "\"");
  }
  return findings;
}

namespace {
/// Where the letters of a text are on the screen, without the room around them.
Area LettersOf(const Label& label) {
  const TextLayout& text = label.Lines();
  Vec2 low(std::numeric_limits<float>::max()), high(0);
  for (const TextLayout::Letter& letter : text.letters) {
    low = glm::min(low, letter.place);
    high = glm::max(high, letter.place + Vec2(letter.advance, text.size / 2));
  }
  std::array<Vec3, 4> corners = label.object->rect()->Corners();
  Vec2 corner = corners[0], scale = (Vec2(corners[2]) - corner) / label.object->rect()->size();
  low = corner + low * scale, high = corner + high * scale;
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}
}  // namespace

std::vector<std::string> MixedTexts() {
  std::vector<std::pair<Label*, Area>> texts;
  std::vector<std::string> findings;
  for (const SeenObject& seen : SeenObjects()) {
    Label* label = seen.object->Get<Label>();
    if (!label || !label->enabled() || label->Lines().letters.empty()) continue;
    Area own = LettersOf(*label);
    for (auto& [other, its] : texts) {
      Vec2 shared = glm::min(Vec2(own.right(), own.top()), Vec2(its.right(), its.top())) - glm::max(own.corner(), its.corner());
      if (shared.x > 0 && shared.y > std::min(own.size().y, its.size().y) / 2)
        findings.push_back(other->object->LogName() + " \"" + other->text() + "\" and " + label->object->LogName() + " \"" +
                           label->text() + "\"");
    }
    texts.emplace_back(label, own);
  }
  return findings;
}

namespace {
bool HasWords(std::string_view text) {
  int letters = 0;
  for (char letter : text) {
    letters = std::isalpha(static_cast<unsigned char>(letter)) ? letters + 1 : 0;
    if (letters == 3) return true;
  }
  return false;
}
}  // namespace

void LengthenTexts() {
  static std::map<std::pair<uint32_t, uint32_t>, std::string> lengthened;  // by the label's key
  for (const SeenObject& seen : SeenObjects()) {
    Label* label = seen.object->Get<Label>();
    if (!label || label->isPlain() || !HasWords(label->ShownText())) continue;
    std::string& known = lengthened[{label->key().slot, label->key().generation}];
    if (known == label->text()) continue;
    std::string shown = label->ShownText();
    size_t more = shown.size() * 2 / 5;
    while (more < shown.size() && (shown[more] & 0xc0) == 0x80) more++;  // doesn't cut a letter in two
    known = label->text() + shown.substr(0, more);
    label->SetText(known);
  }
}

std::vector<std::string> CoveredObjects() {
  Vec4 covered = Display().covered;
  Vec2 low(covered.x - 1, covered.w - 1), high = Vec2(TheCanvases().screen()) - Vec2(covered.z - 1, covered.y - 1);
  std::vector<std::string> findings;
  for (const SeenObject& seen : SeenObjects()) {
    const Label* label = seen.object->Get<Label>();
    const Control* control = seen.object->Get<Control>();
    if (!(label && !label->text().empty()) && !(control && control->Reacts())) continue;
    const Area& area = seen.pixels;
    bool isGround = area.x <= low.x && area.y <= low.y && area.right() >= high.x && area.top() >= high.y;
    bool isFree = area.x >= low.x && area.y >= low.y && area.right() <= high.x && area.top() <= high.y;
    if (!isGround && !isFree) findings.push_back(seen.object->LogName());
  }
  return findings;
}

std::vector<std::string> SmallTargets() {
  constexpr float thumb = 132;  // in units; this is 9 mm on a phone
  std::vector<std::string> findings;
  for (const SeenObject& seen : SeenObjects()) {
    Control* control = seen.object->Get<Control>();
    if (!control || !control->Reacts()) continue;
    Vec2 size = seen.object->rect()->size();
    for (Object* child : seen.object->Children())
      if (child->Get<HitArea>()) size = glm::max(size, child->rect()->size());
    if (std::min(size.x, size.y) < thumb) findings.push_back(seen.object->LogName());
  }
  return findings;
}

std::vector<std::string> SilentTargets() {
  constexpr size_t soon = 960, fading = 100;  // in samples: 20 ms for the answer, and what may remain of the last sound
  std::vector<std::string> findings;
  for (const SeenObject& seen : SeenObjects()) {
    const Control* control = seen.object->Get<Control>();
    if (!control || (!control->Reacts() && !control->LooksGrey())) continue;
    for (Source* source : TheWorld().All<Source>()) source->Stop();
    Audio().Mix(fading);
    Slider* slider = seen.object->Get<Slider>();
    float value = slider ? slider->value() : 0;
    PointerEvent touch{.position = seen.pixels.center(), .clicks = true};
    for (PointerEvent::Kind kind : {PointerEvent::Kind::Down, PointerEvent::Kind::Up}) {
      touch.kind = kind;
      Forward(touch, *seen.object);
    }
    bool isHeard = std::ranges::any_of(Audio().Mix(soon), [](float sample) { return std::abs(sample) > 0.01f; });
    if (!isHeard) findings.push_back(seen.object->LogName());
    if (slider) slider->Set(value);
  }
  return findings;
}
