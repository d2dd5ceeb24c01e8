// Reads `clip` entries:
//
//   clip Show  length=0.3
//     Window.scale  0=0.7 0.2=1.04 0.3=1 ease=outQuad
//     PlayOneShot(PopupOpen)  at=0.05
#include <algorithm>

#include "engine/animation/EntryText.h"
#include "engine/animation/MovedMember.h"
#include "engine/base/Number.h"

namespace {
/// Splits "Window.scale" at the point. Without a point the first part is empty.
std::pair<std::string, std::string> AtLastPoint(const std::string& text) {
  size_t point = text.rfind('.');
  return point == text.npos ? std::pair(std::string(), text) : std::pair(text.substr(0, point), text.substr(point + 1));
}

/// Reads one to four numbers, a colour, or yes or no.
std::string ReadValue(std::string_view text, ClipTrack& track, Vec4& out) {
  if (text == "yes" || text == "no") {
    track.kind = ClipTrack::Kind::Steps;
    out = Vec4(text == "yes");
    return {};
  }
  if (text.starts_with('#')) {
    Colour colour;
    std::string mistake = FromText(text, colour);
    out = {colour.r, colour.g, colour.b, colour.a};
    return mistake;
  }
  std::vector<std::string_view> parts = Split(text, ',');
  if (parts.size() > 4) return "at most four numbers";
  std::string mistake;
  for (size_t i = 0; i < parts.size() && mistake.empty(); i++) mistake = FromText(parts[i], out[int(i)]);
  if (parts.size() == 1 && track.member == "turn") out = {0, 0, out.x, 0};
  if (parts.size() == 1 && track.member == "scale") out = Vec4(out.x);
  return mistake;
}

void ReadTrack(const TemplateLine& line, Clip& clip, TemplateReader& reader) {
  ClipTrack track;
  std::tie(track.object, track.member) = AtLastPoint(line.kind);
  if (track.member == "turn") track.kind = ClipTrack::Kind::Degrees;
  size_t shaped = 0;  // the number of keys that have got their ease
  for (const TemplateMember& member : line.members) {
    std::string mistake;
    if (member.name == "ease") {
      Ease ease{};
      mistake = FromText(reader.Resolve(member.value), ease);
      for (; shaped < track.keys.size(); shaped++) track.keys[shaped].ease = ease;
    } else {
      ClipTrack::Key key{};
      mistake = FromText(member.name, key.time);
      if (mistake.empty()) mistake = ReadValue(reader.Resolve(member.value), track, key.value);
      if (!track.keys.empty() && key.time <= track.keys.back().time) mistake = "each time must be later than the one before";
      track.keys.push_back(key);
    }
    if (!mistake.empty()) reader.Fail(member.name + "=" + member.value + ": " + mistake);
  }
  int place = track.object.empty() || reader.place() < 0 ? reader.place() : reader.FindObject(track.object);
  if (place >= 0 && !CanMove(reader, place, track.member)) reader.Fail(line.kind + ": there is no such member to move");
  if (track.keys.empty()) return reader.Fail(line.kind + " needs a value at some time, as 0=1");
  clip.length = std::max(clip.length, track.keys.back().time);
  clip.tracks.push_back(std::move(track));
}

void ReadCall(const TemplateLine& line, Clip& clip, TemplateReader& reader) {
  if (reader.place() >= 0) (void)reader.ReadListeners(line.kind, typeid(void));  // reports a mistake if nobody has this operation
  ClipCall call{};
  size_t open = line.kind.find('(');
  std::tie(call.object, call.operation) = AtLastPoint(line.kind.substr(0, open));
  if (open != line.kind.npos && line.kind.size() > open + 2)
    call.argument = ListItems("[" + line.kind.substr(open + 1, line.kind.size() - open - 2) + "]")[0];
  ReadMembers(line, reader, {{"at", [&](std::string_view text) { return FromText(text, call.time); }}});
  clip.length = std::max(clip.length, call.time);
  clip.calls.push_back(std::move(call));
}
}  // namespace

std::shared_ptr<Clip> ReadClip(const std::vector<TemplateLine>& lines, TemplateReader& reader) {
  auto clip = std::make_shared<Clip>();
  clip->name = lines.front().name;
  for (size_t i = 1; i < lines.size(); i++) {
    reader.AtLine(lines[i].number);
    bool call = lines[i].Member("at") || lines[i].kind.find('(') != std::string::npos;
    call ? ReadCall(lines[i], *clip, reader) : ReadTrack(lines[i], *clip, reader);
  }
  reader.AtLine(lines.front().number);
  ReadMembers(lines.front(), reader,
              {{"length", [&](std::string_view text) { return FromText(text, clip->length); }},
               {"loop", [&](std::string_view text) { return FromText(text, clip->loop); }}});
  std::ranges::stable_sort(clip->calls, {}, &ClipCall::time);
  return clip;
}
