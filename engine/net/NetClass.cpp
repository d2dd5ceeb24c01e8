#include "engine/net/NetClass.h"

#include <algorithm>
#include <map>

#include "engine/base/Find.h"

namespace {
struct Registered {
  std::map<std::type_index, NetClass> classes;
  std::vector<NetMessage> messages;  // sorted by their names
};
Registered& All() {
  static Registered registered;
  return registered;
}

/// Whether a message is read exactly as it was written.
template <class Sampled> bool Agrees(const Sampled& sampled) {
  for (uint32_t seed = 1; seed <= 20; seed++) {
    ByteWriter writer;
    sampled.writeSample(seed, writer);
    ByteReader reader(writer.bytes());
    try {
      sampled.tell(reader);
    } catch (const WireFailure&) {
      return false;
    }
    if (reader.left() > 0) return false;
  }
  return true;
}
}  // namespace

const NetCall* NetClass::Find(const OperationKey& key) const { return FindIn(calls, key, &NetCall::key); }

void NetRegistry::Add(std::type_index type, NetClass netClass) {
  if (netClass.variables.size() > 64) throw std::logic_error(netClass.name + " has more than 64 synchronised variables");
  All().classes.insert_or_assign(type, std::move(netClass));
}

void NetRegistry::Add(NetMessage message) {
  auto& messages = All().messages;
  auto place = std::ranges::lower_bound(messages, message.name, {}, &NetMessage::name);
  if (place != messages.end() && place->name == message.name)
    *place = std::move(message);
  else
    messages.insert(place, std::move(message));
}

const NetClass& NetRegistry::ClassOf(std::type_index type) {
  auto found = All().classes.find(type);
  if (found == All().classes.end()) throw std::logic_error(std::string(type.name()) + " was never given to RegisterNetObjects");
  return found->second;
}

uint32_t NetRegistry::NumberOf(std::type_index message) {
  auto& messages = All().messages;
  auto found = std::ranges::find(messages, message, &NetMessage::type);
  if (found == messages.end()) throw std::logic_error(std::string(message.name()) + " was never given to RegisterNetMessages");
  return uint32_t(found - messages.begin());
}

const std::vector<NetMessage>& NetRegistry::Messages() { return All().messages; }

std::vector<const NetClass*> NetRegistry::Classes() {
  std::vector<const NetClass*> classes;
  for (auto& [type, netClass] : All().classes) classes.push_back(&netClass);
  std::ranges::sort(classes, {}, [](const NetClass* netClass) -> const std::string& { return netClass->name; });
  return classes;
}

uint32_t NetRegistry::Version() {
  uint32_t hash = 2166136261u;  // the first value of FNV-1a
  auto add = [&](const std::string& text) {
    for (char c : text + "\n") hash = (hash ^ uint8_t(c)) * 16777619u;
  };
  for (const NetClass* netClass : Classes()) add(netClass->name + netClass->form);
  for (const NetMessage& message : All().messages) add(message.name + message.form);
  return hash;
}

std::string NetRegistry::Disagreeing() {
  std::string names;
  for (const NetMessage& message : Messages())
    if (!Agrees(message)) names += message.name + " ";
  for (const NetClass* netClass : Classes())
    for (const NetCall& call : netClass->calls)
      if (!Agrees(call)) names += netClass->name + "." + call.name + " ";
  return names;
}
