// Decides to what the members on a line belong: the object, one of its components, or the nested template.
#include <algorithm>

#include "engine/objects/StyleSheet.h"
#include "engine/objects/TemplateCompiler.h"

template <class T> void TemplateCompiler::ReadInto(const TemplateMember& member, T& out) {
  m_member = member.name;
  if (std::string mistake = FromText(Value(member), out); !mistake.empty()) Fail(std::move(mistake));
  m_member = {};
}

Setter TemplateCompiler::ReadField(const ClassField& field, const TemplateMember& member) {
  m_member = member.name;
  MemberSetter set = field.type->read(Value(member), *this);
  m_member = {};
  if (!set) return {};
  return [&field, set = std::move(set)](Component& component, const BuiltObjects& built) { set(field.In(component), built); };
}

std::vector<TemplateMember> TemplateCompiler::AllMembers(const TemplateLine& line) {
  std::vector<TemplateMember> all;
  if (const TemplateMember* style = line.Member("style")) {
    for (const std::string& name : ListItems(style->value)) {
      const std::vector<TemplateMember>* members = Styles().Style(name);
      if (!members)
        Fail("no style " + name);
      else
        for (const TemplateMember& member : *members)
          if (!line.Member(member.name)) all.push_back({member.name, member.value, member.quoted, line.number});
    }
  }
  for (const TemplateMember& member : line.members)
    if (member.name != "style") all.push_back(member);
  return all;
}

void TemplateCompiler::SetMembers(const Made& made) {
  m_line = made.line->number;
  m_node = made.node;
  std::vector<TemplateMember> members = AllMembers(*made.line);
  if (made.line->mark != '+' && SetPlace(m_nodes[size_t(made.node)], members))
    for (int i = made.node + 1; i < int(m_nodes.size()); i++)  // everything below a rectangle is one, too
      if (int parent = m_nodes[size_t(i)].parent; parent >= 0 && m_nodes[size_t(parent)].isRect) m_nodes[size_t(i)].isRect = true;
  for (const TemplateMember& member : members) {
    m_line = member.line;
    SetMember(made, member);
  }
}

void TemplateCompiler::SetMember(const Made& made, const TemplateMember& member) {
  TemplateNode& node = m_nodes[size_t(made.node)];
  bool component = made.line->mark == '+';
  if (!component) {
    if (member.name == "offers") return ReadOffers(made.node, member.value);
    for (const TemplateOffer& offer : std::vector(node.offers))
      if (offer.name == member.name && !made.component) return SetOffered(offer.node, offer.member, member);
    if (SetObjectMember(node, member)) return;
  }
  if (member.name == "enabled" && !node.parts.empty()) {
    size_t part = made.component ? made.parts : node.mainPart + 1;
    while (made.component && part > 1 && node.parts[part - 1].info != made.component) part--;
    return ReadInto(member, node.parts[part - 1].enabled);
  }
  if (!SetComponentMember(made.node, made.component, member, made.parts))
    Fail((component ? made.line->kind : node.name) + " has no " + member.name);
}

void TemplateCompiler::SetOffered(int node, const std::string& target, const TemplateMember& member) {
  TemplateMember inner = member;
  inner.name = target;
  TemplateNode& changed = m_nodes[size_t(node)];
  if (SetPlace(changed, {inner}) || SetObjectMember(changed, inner) || SetComponentMember(node, nullptr, inner, 0)) return;
  Fail(changed.name + " has no " + target);
}

bool TemplateCompiler::SetComponentMember(int node, const ClassInfo* preferred, const TemplateMember& member, size_t partsSoFar) {
  auto& parts = m_nodes[size_t(node)].parts;
  TemplatePart* part = nullptr;
  for (size_t i = 0; i < parts.size(); i++)  // if the object has two components of this class, the later one is meant
    if (parts[i].info->Field(member.name) && (!part || (parts[i].info == preferred && i < partsSoFar))) part = &parts[i];
  if (!part) return false;
  Setter setter = ReadField(*part->info->Field(member.name), member);
  if (setter) part->settings.push_back({std::make_shared<const Setter>(std::move(setter)), 0});
  return true;
}

Setter TemplateCompiler::ReadMember(const ClassInfo& info, const TemplateMember& member) {
  const ClassField* field = info.Field(member.name);
  if (!field) {
    Fail(info.name + " has no " + member.name);
    return {};
  }
  int node = std::exchange(m_node, -1);
  Setter setter = ReadField(*field, member);
  m_node = node;
  return setter;
}

bool TemplateCompiler::SetObjectMember(TemplateNode& node, const TemplateMember& member) {
  static constexpr std::string_view places[] = {"at", "pos", "size", "margin", "pivot", "anchor", "scale", "turn"};
  if (std::ranges::count(places, member.name)) return true;  // SetPlace() has already set it
  if (member.name == "active")
    ReadInto(member, node.active);
  else if (member.name == "hit")
    ReadInto(member, node.hit);
  else if (member.name == "gone" && node.parent >= 0)
    ReadInto(member, node.gone);
  else if (member.name == "layer")
    ReadInto(member, node.layer);
  else if (member.name == "tag")
    ReadInto(member, node.tag);
  else
    return false;
  return true;
}

bool TemplateCompiler::SetPlace(TemplateNode& node, const std::vector<TemplateMember>& members) {
  auto get = [&](std::string_view name) {
    auto found = std::ranges::find(members.rbegin(), members.rend(), name, &TemplateMember::name);  // the last one counts
    return found == members.rend() ? nullptr : &*found;
  };
  bool wasRect = node.isRect;
  node.isRect = node.isRect || get("at") || get("size") || get("margin") || get("pivot") || get("anchor");
  if (auto* at = get("at"); at && !node.rect.SetAt(Value(*at))) Fail("at: no such place: " + at->value);
  if (auto* pivot = get("pivot")) ReadInto(*pivot, node.rect.pivot);
  if (auto* anchor = get("anchor")) {
    Vec4 edges;
    ReadInto(*anchor, edges);
    node.rect.anchorMin = {edges.x, edges.y};
    node.rect.anchorMax = {edges.z, edges.w};
  }
  if (auto* size = get("size")) ReadInto(*size, node.rect.sizeDelta);
  if (auto* pos = get("pos")) {
    if (std::ranges::count(pos->value, ',') == 2)
      ReadInto(*pos, node.position);
    else {
      Vec2 flat;
      ReadInto(*pos, flat);
      node.position = {flat, node.position.z};
    }
    node.rect.position = Vec2(node.position);
  }
  if (auto* margin = get("margin")) {
    Vec4 edges;
    ReadInto(*margin, edges);
    node.rect.SetMargin(edges);
  }
  if (auto* turn = get("turn")) {
    Vec3 degrees{0, 0, 0};
    if (turn->value.find(',') == std::string::npos)
      ReadInto(*turn, degrees.z);
    else
      ReadInto(*turn, degrees);
    node.rotation = FromEuler(degrees);
  }
  if (auto* scale = get("scale")) {
    if (scale->value.find(',') != std::string::npos) {
      ReadInto(*scale, node.scale);
    } else {
      float even = 1;
      ReadInto(*scale, even);
      node.scale = Vec3(even);
    }
  }
  return node.isRect && !wasRect;
}

void TemplateCompiler::ReadOffers(int node, std::string_view text) {
  for (const std::string& item : ListItems(text)) {
    size_t colon = item.find(':'), dot = item.rfind('.');
    if (colon == item.npos || dot == item.npos || dot < colon) {
      Fail("offers: expected name:Object.member, not " + item);
      continue;
    }
    int target = FindObject(std::string_view(item).substr(colon + 1, dot - colon - 1));
    if (target >= 0) m_nodes[size_t(node)].offers.push_back({item.substr(0, colon), target, item.substr(dot + 1)});
  }
}
