#include "engine/ui/driver/Driver.h"

#include <algorithm>

#include "engine/base/Failure.h"
#include "engine/base/FromText.h"
#include "engine/base/Time.h"
#include "engine/device/App.h"
#include "engine/device/Display.h"
#include "engine/device/Files.h"
#include "engine/render/RenderTexture.h"
#include "engine/ui/controls/InputField.h"

namespace {
/// Says what can be seen instead of the thing that is missing.
std::string WhatIsThere() {
  std::string names;
  int count = 0;
  for (const SeenObject& seen : SeenObjects()) {
    bool tells = seen.depth <= 1 || ReceiverOf(seen.object) == seen.object;
    if (!tells || names.find(seen.object->name) != names.npos) continue;
    if (++count > 40) return names + ", …";
    names += (names.empty() ? "" : ", ") + seen.object->name;
  }
  std::string scene = TheWorld().sceneName();
  return "visible are " + (names.empty() ? "no objects" : names) + (scene.empty() ? "" : ", in the scene " + scene);
}

/// Gives what is wrong if there is no object with this name, or several.
std::string FindOne(const std::string& name, SeenObject& found) {
  std::vector<SeenObject> seen = SeenObjects(name);
  if (seen.empty()) return name + " isn't there; " + WhatIsThere();
  found = seen.front();
  if (seen.size() == 1) return {};
  std::string problem = std::to_string(seen.size()) + " visible objects are called so: ";
  for (size_t i = 0; i < std::min<size_t>(seen.size(), 5); i++) problem += (i ? ", " : "") + seen[i].object->LogName();
  return problem;
}

std::string WithPlace(const DriveCommand& command, const std::string& failure) {
  return command.place + ": " + command.text + ": " + failure;
}

KeyCode KeyCalled(std::string_view name) {
  if (name == "Space") return KeyCode::Space;
  if (name == "Shift") return KeyCode::Shift;
  if (name == "Alt") return KeyCode::Alt;
  if (name == "Keypad0") return KeyCode::Keypad0;
  if (name.starts_with("Keypad")) return KeyCode(int(KeyCode::Keypad1) + name.back() - '1');
  return KeyCode(name.front());
}

std::vector<KeyCode> KeysCalled(std::string_view names) {
  std::vector<KeyCode> keys;
  for (std::string_view name : Split(names, '+')) keys.push_back(KeyCalled(name));
  return keys;
}
}  // namespace

std::map<std::string, DriveCheck>& DriveChecks() {
  static std::map<std::string, DriveCheck> checks;
  return checks;
}

Driver::Driver(Client& client, std::vector<DriveCommand> commands) : m_client(client), m_commands(std::move(commands)) {
  client.world.At(Phase::Release).Connect(this, &Driver::KeepPicture);
}

Task<> Driver::Run() {
  while (m_begun < m_commands.size() && !App().QuitAsked()) {
    const DriveCommand& command = m_commands[m_begun++];
    if (command.name == "quit") m_begun = m_commands.size();
    try {
      co_await Do(command);
    } catch (const std::exception& failure) {
      m_failure = WithPlace(command, failure.what());
      co_return;
    }
  }
}

std::string Driver::Failure() const {
  if (!m_failure.empty() || m_begun == m_commands.size()) return m_failure;
  return WithPlace(m_commands[m_begun], "the program ended before");
}

Task<> Driver::Do(DriveCommand command) {
  const std::vector<std::string>& words = command.words;
  const std::string& name = command.name;
  if (name == "wait") return Wait(words[0], ParseNumber<double>(words[1]).value_or(0));
  if (name == "tap") return Tap(words[0]);
  if (name == "may") return TryToTap(words[0]);
  if (name == "until") return TapUntil(words[0], ParseNumber<double>(words[1]).value_or(0), {words.begin() + 2, words.end()});
  if (name == "drag") return Drag(words[0], words[1]);
  if (name == "type") return Type(words[0], words[1]);
  if (name == "back") return Back();
  if (name == "key") return PressKeys(KeysCalled(words[0]));
  if (name == "random") return DoRandomly(ParseNumber<int>(words[0]).value_or(0), ParseNumber<int>(words[1]).value_or(0));
  if (name == "pause") return Pause(ParseNumber<double>(words[0]).value_or(0));
  if (name == "shot") return SavePicture(words[0]);
  if (name == "check") return Check(words[0], {words.begin() + 1, words.end()});
  if (name == "tree") WriteFile(words[0], SeenTree());
  if (name == "quit") App().Quit();
  if (name != "expect") return DoneTask();
  return Insist(
      [what = words[0], wanted = words[1]]() -> std::string {
        SeenObject seen{};
        if (std::string problem = FindOne(what, seen); !problem.empty()) return problem;
        std::string text = SeenText(*seen.object);
        return text == wanted ? "" : "it shows \"" + text + "\"";
      },
      patience);
}

Task<> Driver::Insist(Attempt attempt, double seconds) {
  double end = Time().real + seconds;
  m_lastSeen = {};
  while (true) {
    std::string problem = attempt();
    if (problem.empty()) co_return;
    if (Time().real >= end) throw std::runtime_error(problem);
    co_await NextFrame();
  }
}

Task<> Driver::Wait(std::string name, double seconds) {
  return Insist(
      [name]() -> std::string {
        bool there = !SeenObjects(name).empty() || TheWorld().sceneName() == name;
        return there ? "" : "it didn't come; " + WhatIsThere();
      },
      seconds);
}

Task<> Driver::Pause(double seconds) { co_await RealSeconds(seconds); }

std::string Driver::Aim(const std::string& name, SeenObject& target) {
  if (std::string problem = FindOne(name, target); !problem.empty()) return problem;
  Area last = std::exchange(m_lastSeen, target.pixels);
  Vec2 way = target.pixels.center() - last.center();
  bool rests = last.width > 0 && glm::length(way) < std::min(target.pixels.width, target.pixels.height) / 8;
  return rests ? "" : name + " never rests";
}

std::string Driver::AimAtReceiver(const std::string& name, SeenObject& target) {
  std::string problem = Aim(name, target);
  if (!problem.empty()) return problem;
  std::vector<Object*> hits = Hits(target.pixels.center());
  if (hits.empty()) return "a press there would reach nothing";
  Object *wanted = ReceiverOf(target.object), *receiver = ReceiverOf(hits.front());
  bool isBelow = false;
  for (Object* above = hits.front(); above && !isBelow; above = above->parent()) isBelow = above == target.object;
  if (wanted ? receiver == wanted : isBelow) return {};
  return (receiver ? receiver : hits.front())->LogName() + " would get it";
}

Task<> Driver::UntilDelivered() {
  do co_await NextFrame();
  while (!m_client.input.IsIdle());
}

Task<> Driver::TapAt(Vec2 point) {
  m_client.input.Press(point);
  co_await Frames(3);
  m_client.input.Release(point);
  co_await UntilDelivered();
}

Task<> Driver::TryToTap(std::string name) {
  try {
    co_await Tap(name, 3);
  } catch (const std::runtime_error&) {  // then it can't be tapped yet
  }
}

Task<> Driver::Tap(std::string name, double seconds) {
  SeenObject target{};
  Attempt attempt = [&] { return AimAtReceiver(name, target); };
  co_await Insist(attempt, seconds);
  co_await TapAt(target.pixels.center());
}

Task<> Driver::TapUntil(std::string wanted, double seconds, std::vector<std::string> names) {
  double end = Time().real + seconds;
  for (size_t turn = 0; SeenObjects(wanted).empty(); turn++) {
    if (Time().real >= end) throw std::runtime_error(wanted + " didn't come; " + WhatIsThere());
    SeenObject target{};
    m_lastSeen = {};
    Aim(names[turn % names.size()], target);
    co_await NextFrame();  // it may be about to vanish
    if (!AimAtReceiver(names[turn % names.size()], target).empty()) continue;
    co_await TapAt(target.pixels.center());
  }
}

Task<> Driver::DragAlong(Vec2 from, Vec2 to) {
  constexpr int steps = 12;
  m_client.input.Press(from);
  co_await Frames(2);
  for (int step = 1; step <= steps; step++) {
    m_client.input.Move(glm::mix(from, to, float(step) / steps));
    co_await NextFrame();
  }
  co_await Frames(6);  // rests before it lets go, or the list would go on moving
  m_client.input.Release(to);
  co_await UntilDelivered();
}

Task<> Driver::Drag(std::string from, std::string to) {
  SeenObject start{}, end{};
  Attempt findEnd = [&] { return Aim(to, end); };
  co_await Insist(findEnd, patience);
  Attempt findStart = [&] { return AimAtReceiver(from, start); };
  co_await Insist(findStart, patience);
  co_await DragAlong(start.pixels.center(), end.pixels.center());
}

Task<> Driver::Type(std::string name, std::string text) {
  co_await Tap(name);
  Attempt findField = [&]() -> std::string { return m_client.input.focus() ? "" : "no text can be written there"; };
  co_await Insist(findField, 0);
  m_client.input.KeyDown({KeyCode('a'), false, true});  // selects the old text, which the new one replaces
  m_client.input.KeyUp(KeyCode('a'));
  m_client.input.Type(text);
  co_await UntilDelivered();
  m_client.input.KeyDown({KeyCode::Enter});
  m_client.input.KeyUp(KeyCode::Enter);
  co_await UntilDelivered();
}

Task<> Driver::PressKeys(std::vector<KeyCode> keys) {
  for (KeyCode key : keys) m_client.input.KeyDown({key});
  co_await UntilDelivered();
  for (KeyCode key : keys) m_client.input.KeyUp(key);
  co_await UntilDelivered();
}

/// Chooses a point, most often one where something reacts.
Vec2 Driver::RandomPoint(Random& random) {
  std::vector<SeenObject> seen = SeenObjects();
  std::erase_if(seen, [](const SeenObject& each) { return ReceiverOf(each.object) != each.object; });
  Vec2 screen(m_client.canvases.screen());
  if (seen.empty() || random.Whole(0, 9) == 0) return {random.Float(0, screen.x), random.Float(0, screen.y)};
  const Area& area = seen[size_t(random.Whole(0, int(seen.size()) - 1))].pixels;
  return {random.Float(area.x, area.right()), random.Float(area.y, area.top())};
}

Task<> Driver::DoRandomly(int steps, int seed) {
  Random random{uint64_t(seed)};
  for (int step = 0; step < steps && !App().QuitAsked(); step++) {
    int choice = random.Whole(0, 99);
    Task<> done = DoneTask();
    if (choice < 75) {
      done = TapAt(RandomPoint(random));
    } else if (choice < 95) {
      Vec2 from = RandomPoint(random);
      done = DragAlong(from, RandomPoint(random));
    } else {
      done = Back();
    }
    co_await done;
    int pause = random.Whole(0, 10);
    co_await Frames(pause);
  }
}

void Driver::KeepPicture() {
  if (!m_wantsPicture || !m_client.canvases.HasDrawnScreen()) return;
  m_picture = ReadBackTarget();
  m_wantsPicture = false;
}

Task<> Driver::SavePicture(std::string file) {
  if (!Gpu::Context()) throw std::runtime_error("nothing is drawn here");
  m_wantsPicture = true;
  co_await NextFrame();  // this frame may have begun before the picture was asked for
  co_await NextFrame();
  Picture picture = co_await m_picture;
  WriteFile(file, WritePng(picture));
}

Task<> Driver::Check(std::string name, std::vector<std::string> words) {
  auto check = DriveChecks().find(name);
  std::string problem = check == DriveChecks().end() ? "this program has no such check" : check->second(words);
  if (!problem.empty()) throw std::runtime_error(problem);
  return DoneTask();
}
