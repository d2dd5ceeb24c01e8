// Reads `machine` entries:
//
//   machine Chest
//     bool ReadyToOpen Touch
//     number Hurry=1
//     Closed  clip=Idle                     # the first state is where it starts
//       -> Open  ReadyToOpen=yes blend=0.1
//     Open  speed=Hurry                     # plays the clip of its own name
//       + OpenHook  sound=ChestOpen         # a StateHook with its members
//       -> Closed  at=1                     # at the end of its clip; ways without a condition wait for it anyway
//     any
//       -> Closed  Touch=yes
//     layer Effects                         # runs beside what stands above
//       Nothing
//       Damage
//         -> Nothing
#include <algorithm>

#include "engine/animation/EntryText.h"
#include "engine/animation/Machine.h"
#include "engine/animation/StateHook.h"

namespace {
class MachineReader {
 public:
  MachineReader(Machine& machine, TemplateReader& reader) : m_machine(machine), m_reader(reader) {
    m_machine.layers.emplace_back();
  }

  void Read(const TemplateLine& line) {
    m_reader.AtLine(line.number);
    if (line.mark == '+') return AddHook(line);
    if (line.kind == "->") return AddWay(line);
    if (!line.words.empty() && line.kind != "bool" && line.kind != "number")
      return m_reader.Fail("expected name=value, not " + line.words.front());
    m_ways = nullptr;
    m_state = nullptr;
    if (line.kind == "bool" || line.kind == "number") return AddParameters(line);
    if (line.kind == "layer") return AddLayer(line);
    if (line.kind == "any")
      m_ways = &Layer().anywhere;
    else
      AddState(line);
  }

  /// Ways can only be connected now, as they may lead to states that come later in the text.
  void Finish() {
    for (const Target& target : m_targets) {
      m_reader.AtLine(target.line);
      MachineLayer& layer = m_machine.layers[target.layer];
      int found = layer.Find(target.name);
      if (found < 0) m_reader.Fail("no state " + target.name);
      auto& ways = target.state < 0 ? layer.anywhere : layer.states[size_t(target.state)].ways;
      ways[target.way].target = std::max(found, 0);
    }
    for (MachineLayer& layer : m_machine.layers)
      if (layer.states.empty()) m_reader.Fail("a machine needs a state");
  }

 private:
  struct Target {
    int line;
    size_t layer;
    int state;  // −1 for ways that begin in any state
    size_t way;
    std::string name;
  };
  MachineLayer& Layer() { return m_machine.layers.back(); }

  void AddParameters(const TemplateLine& line) {
    auto add = [&](const std::string& name, float value) { m_machine.parameters.push_back({name, value}); };
    if (!line.name.empty()) add(line.name, 0);
    for (const std::string& name : line.words) add(name, 0);
    for (const TemplateMember& member : line.members) {
      float value = member.value == "yes";
      std::string mistake = member.value == "yes" || member.value == "no" ? "" : FromText(member.value, value);
      if (!mistake.empty()) m_reader.Fail(member.name + ": " + mistake);
      add(member.name, value);
    }
  }

  void AddLayer(const TemplateLine& line) {
    if (!Layer().states.empty()) m_machine.layers.emplace_back();
    Layer().name = line.name;
  }

  void AddState(const TemplateLine& line) {
    m_state = &Layer().states.emplace_back();
    m_ways = &m_state->ways;
    m_state->name = m_state->clipName = line.kind;
    m_state->clip = m_reader.Entry<Clip>(line.kind);
    ReadMembers(line, m_reader,
                {{"clip",
                  [&](std::string_view text) {
                    m_state->clipName = text;
                    m_state->clip = m_reader.Need<Clip>(text);
                    return std::string();
                  }},
                 {"speed",
                  [&](std::string_view text) {
                    m_state->speedParameter = m_machine.FindParameter(text);
                    return m_state->speedParameter >= 0 ? "" : FromText(text, m_state->speed);
                  }},
                 {"time", [&](std::string_view text) { return FindParameter(text, m_state->timeParameter); }}});
  }

  std::string FindParameter(std::string_view name, int& out) {
    out = m_machine.FindParameter(name);
    return out >= 0 ? "" : "no such parameter";
  }

  void AddHook(const TemplateLine& line) {
    const ClassInfo* info = ClassRegistry::Find(line.kind);
    if (!m_state || !info || !dynamic_cast<StateHook*>(&info->Sample()))
      return m_reader.Fail(m_state ? "no StateHook " + line.kind : "a hook belongs to a state");
    MachineHook& hook = m_state->hooks.emplace_back(MachineHook{info, {}});
    for (const TemplateMember& member : line.members)
      if (Setter setter = m_reader.ReadMember(*info, member)) hook.members.push_back(std::move(setter));
  }

  void AddWay(const TemplateLine& line) {
    if (!m_ways) return m_reader.Fail("a way begins at a state");
    MachineWay way;
    bool timed = false;
    for (const TemplateMember& member : line.members) {
      std::string mistake;
      if (member.name == "blend") {
        mistake = FromText(m_reader.Resolve(member.value), way.blend);
      } else if (member.name == "at") {
        timed = true;
        mistake = FromText(m_reader.Resolve(member.value), way.at);
      } else {
        MachineWay::Condition condition{};
        mistake = FindParameter(member.name, condition.parameter);
        if (mistake.empty()) mistake = FromText(member.value, condition.value);
        way.conditions.push_back(condition);
      }
      if (!mistake.empty()) m_reader.Fail(member.name + ": " + mistake);
    }
    if (way.conditions.empty() && !timed) way.at = 1;
    m_targets.push_back(
        {line.number, m_machine.layers.size() - 1, m_state ? int(Layer().states.size()) - 1 : -1, m_ways->size(), line.name});
    m_ways->push_back(std::move(way));
  }

  Machine& m_machine;
  TemplateReader& m_reader;
  MachineState* m_state = nullptr;  // the latest state, to which the next hooks and ways belong
  std::vector<MachineWay>* m_ways = nullptr;
  std::vector<Target> m_targets;
};
}  // namespace

std::shared_ptr<Machine> ReadMachine(const std::vector<TemplateLine>& lines, TemplateReader& reader) {
  auto machine = std::make_shared<Machine>();
  machine->name = lines.front().name;
  reader.AtLine(lines.front().number);
  ReadMembers(lines.front(), reader, {});
  MachineReader states(*machine, reader);
  for (size_t i = 1; i < lines.size(); i++) states.Read(lines[i]);
  states.Finish();
  return machine;
}
