#include "engine/objects/EntryMembers.h"

void ReadMembers(const TemplateLine& line, TemplateReader& reader, const MemberReaders& members) {
  for (const TemplateMember& member : line.members) {
    auto found = members.find(member.name);
    std::string mistake = found == members.end() ? "means nothing here" : found->second(reader.Resolve(member.value));
    if (!mistake.empty()) reader.Fail(member.name + ": " + mistake);
  }
}
