#include "tools/pictures/Drawing.h"

#include <algorithm>
#include <cairo.h>
#include <cmath>
#include <fstream>
#include <iterator>
#include <librsvg/rsvg.h>
#include <memory>
#include <sstream>
#include <stdexcept>

namespace {
struct Release {
  void operator()(RsvgHandle* handle) const { g_object_unref(handle); }
  void operator()(cairo_surface_t* surface) const { cairo_surface_destroy(surface); }
  void operator()(cairo_t* context) const { cairo_destroy(context); }
};
using Handle = std::unique_ptr<RsvgHandle, Release>;

/// Throws the library's message if it has failed.
void Check(bool succeeded, GError* error) {
  if (succeeded) return;
  std::string text = error ? error->message : "cannot be drawn";
  if (error) g_error_free(error);
  throw std::runtime_error(text);
}

Handle Parse(const std::string& text) {
  GError* error = nullptr;
  Handle handle(rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(text.data()), text.size(), &error));
  Check(handle != nullptr, error);
  return handle;
}

/// An attribute of the element that begins at `begin`. Empty if it has none with this name.
std::string Attribute(const std::string& text, const std::string& name, size_t begin) {
  size_t end = text.find('>', begin);
  size_t found = text.find(" " + name + "=\"", begin);
  for (char blank : {'\n', '\t'})
    if (found >= end) found = text.find(blank + name + "=\"", begin);
  if (found >= end) return {};
  found += name.size() + 3;
  return text.substr(found, text.find('"', found) - found);
}

/// An attribute of the <svg> element.
std::string Attribute(const std::string& text, const std::string& name) { return Attribute(text, name, text.find("<svg")); }

std::vector<float> Numbers(const std::string& text, size_t count) {
  std::istringstream words(text);
  std::vector<float> numbers{std::istream_iterator<float>(words), {}};
  if (numbers.size() == 1) numbers.resize(count, numbers[0]);
  if (numbers.size() != count || !words.eof())
    throw std::runtime_error("expected " + std::to_string(count) + " numbers, not " + text);
  return numbers;
}

/// Where the text goes on after the group that begins at `begin`.
size_t EndOfGroup(const std::string& text, size_t begin) {
  size_t at = text.find('>', begin) + 1;
  if (text[at - 2] == '/') return at;
  for (int depth = 1; depth > 0;) {
    at = std::min(text.find("<g", at), text.find("</g>", at));
    if (at == text.npos) throw std::runtime_error("a group has no end");
    size_t tagEnd = text.find('>', at);
    if (text[at + 1] == '/')
      depth--;
    else if (text[at + 2] != ' ' && text[at + 2] != '>')
      ;  // another element, whose name also begins with a g
    else if (text[tagEnd - 1] != '/')
      depth++;
    at = tagEnd + 1;
  }
  return at;
}

std::vector<PartChoices> ReadParts(const std::string& text) {
  std::vector<PartChoices> parts;
  for (size_t group = text.find("<g "); group != text.npos; group = text.find("<g ", group + 1)) {
    std::string joint = Attribute(text, "data-joint", group);
    if (joint.empty()) continue;
    parts.push_back({Attribute(text, "id", group), Attribute(text, "data-on", group), Numbers(joint, 2),
                     Attribute(text, "data-hidden", group) == "yes", group, EndOfGroup(text, group)});
    if (parts.back().name.empty()) throw std::runtime_error("a part needs an id");
  }
  for (const PartChoices& part : parts)
    if (!part.on.empty() && std::ranges::count(parts, part.on, &PartChoices::name) != 1)
      throw std::runtime_error("no part " + part.on + " to carry " + part.name);
  return parts;
}

DrawingChoices ReadChoices(const std::string& text) {
  DrawingChoices choices;
  if (std::string border = Attribute(text, "data-border"); !border.empty()) choices.border = Numbers(border, 4);
  if (std::string pivot = Attribute(text, "data-pivot"); !pivot.empty()) choices.pivot = Numbers(pivot, 2);
  if (std::string density = Attribute(text, "data-density"); !density.empty()) choices.density = Numbers(density, 1)[0];
  if (std::string figure = Attribute(text, "data-figure"); !figure.empty()) choices.figure = Numbers(figure, 1)[0];
  choices.alone = Attribute(text, "data-alone") == "yes";
  choices.floor = Attribute(text, "data-floor") == "yes";
  choices.tiles = Attribute(text, "data-tiles") == "yes";
  choices.recolor = Attribute(text, "data-recolor") == "yes";
  choices.parts = ReadParts(text);
  choices.alone |= choices.recolor || !choices.parts.empty();
  choices.index = Attribute(text, "data-index");
  choices.also = Attribute(text, "data-also");
  choices.labels = Attribute(text, "data-labels");
  std::istringstream colors(Attribute(text, "data-colors"));
  for (std::string color; colors >> color;) {
    size_t colon = color.find(':');
    if (colon == color.npos) throw std::runtime_error("expected name:#color, not " + color);
    choices.colors.emplace_back(color.substr(0, colon), color.substr(colon + 1));
  }
  return choices;
}

/// Copies the library's pixels, whose first row is the top one, into a picture, whose first row is the bottom one.
Picture ToPicture(cairo_surface_t* surface) {
  cairo_surface_flush(surface);
  Picture picture(cairo_image_surface_get_width(surface), cairo_image_surface_get_height(surface));
  const unsigned char* pixels = cairo_image_surface_get_data(surface);
  for (int y = 0; y < picture.height; y++) {
    auto* row = reinterpret_cast<const uint32_t*>(pixels + y * cairo_image_surface_get_stride(surface));
    uint8_t* out = picture.At(0, picture.height - 1 - y);
    for (int x = 0; x < picture.width; x++)
      for (int shift : {16, 8, 0, 24}) *out++ = uint8_t(row[x] >> shift);
  }
  return picture;
}
}  // namespace

Drawing::Drawing(const std::filesystem::path& file) {
  std::ifstream stream(file, std::ios::binary);
  m_text.assign(std::istreambuf_iterator<char>(stream), {});
  choices = ReadChoices(m_text);
  gdouble drawnWidth = 0, drawnHeight = 0;
  if (!rsvg_handle_get_intrinsic_size_in_pixels(Parse(m_text).get(), &drawnWidth, &drawnHeight))
    throw std::runtime_error("its <svg> needs a width and a height in pixels");
  width = float(drawnWidth);
  height = float(drawnHeight);
}

Picture Drawing::Draw(float scale, const std::string& style) const {
  Handle handle = Parse(m_text);
  GError* error = nullptr;
  if (!style.empty())
    Check(rsvg_handle_set_stylesheet(handle.get(), reinterpret_cast<const guint8*>(style.data()), style.size(), &error), error);
  const Window all{0, 0, width, height}, &shown = window.width > 0 ? window : all;
  int pixelWidth = int(std::ceil(shown.width * scale - 0.01f)), pixelHeight = int(std::ceil(shown.height * scale - 0.01f));
  std::unique_ptr<cairo_surface_t, Release> surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, pixelWidth, pixelHeight));
  std::unique_ptr<cairo_t, Release> context(cairo_create(surface.get()));
  // The lower left corner lies on whole pixels at every scale.
  RsvgRectangle area{-shown.left * scale, pixelHeight + (shown.bottom - height) * scale, width * scale, height * scale};
  Check(rsvg_handle_render_document(handle.get(), context.get(), &area, &error), error);
  return ToPicture(surface.get());
}

namespace {
constexpr const char* hidden = "{display:none!important}";

/// Rules that fill the areas 1 to 12, each with the color that `choose` gives for it.
template <class F> std::string FillAreas(F&& choose) {
  std::string style;
  for (int area = 1; area <= 12; area++) style += ".c" + std::to_string(area) + "{fill:" + choose(area) + "!important}";
  return style;
}

/// Writes how much brighter `with` is than `without`. Both must be opaque, as otherwise the difference isn't exact.
void Subtract(const Picture& with, const Picture& without, Picture& out, int row) {
  for (int y = 0; y < with.height; y++)
    for (int x = 0; x < with.width; x++) {
      uint8_t* pixel = out.At(x, row + y);
      for (int i = 0; i < 3; i++) pixel[i] = uint8_t(std::max(0, with.At(x, y)[i] - without.At(x, y)[i]));
      pixel[3] = 255;
    }
}

/// Gives half transparent edges their whole share, and the pixels outside that of their neighbours, so that edges aren't pale.
void SpreadShares(Picture& mask, const Picture& covered) {
  auto at = [&](int x, int y, int map) { return mask.At(x, map * covered.height + y); };
  for (int y = 0; y < covered.height; y++)
    for (int x = 0; x < covered.width; x++)
      if (int opacity = covered.At(x, y)[3])
        for (int map = 0; map < 4; map++)
          for (int i = 0; i < 3; i++) at(x, y, map)[i] = uint8_t(std::min(255, at(x, y, map)[i] * 255 / opacity));

  Picture known = covered;  // is opaque where the shares are known
  for (int round = 0; round < 2; round++) {
    Picture before = known;
    for (int y = 0; y < covered.height; y++)
      for (int x = 0; x < covered.width; x++) {
        if (before.At(x, y)[3]) continue;
        for (auto [dx, dy] : {std::pair(-1, 0), {1, 0}, {0, -1}, {0, 1}}) {
          int fromX = std::clamp(x + dx, 0, covered.width - 1), fromY = std::clamp(y + dy, 0, covered.height - 1);
          if (!before.At(fromX, fromY)[3]) continue;
          for (int map = 0; map < 4; map++) std::copy_n(at(fromX, fromY, map), 4, at(x, y, map));
          known.At(x, y)[3] = 255;
        }
      }
  }
}
}  // namespace

Drawing Drawing::OnlyPart(size_t index) const {
  Drawing only = *this;
  for (size_t i = choices.parts.size(); i-- > 0;)
    if (i != index) only.m_text.erase(choices.parts[i].begin, choices.parts[i].end - choices.parts[i].begin);
  return only;
}

Picture Drawing::DrawBase(float scale, const std::string& style) const {
  return Draw(scale, style + ".light" + hidden + FillAreas([](int) { return "#fff"; }));
}

Picture Drawing::DrawMask(float scale, const std::string& style) const {
  // The lines are left out, so that the areas reach below them. There a little too much colour can't be seen.
  std::string plain = style + ".light,.shade" + hidden + "*{stroke:none!important}";
  Picture black = Draw(scale, plain + FillAreas([](int) { return "#000"; })), mask(black.width, black.height * 4);
  for (int map = 0; map < 4; map++) {
    bool isUsed = false;
    for (int area = map * 3 + 1; area <= map * 3 + 3; area++)
      isUsed |= m_text.find("\"c" + std::to_string(area) + "\"") != m_text.npos;
    if (!isUsed) continue;
    auto choose = [map](int area) {
      static constexpr const char* channels[] = {"#f00", "#0f0", "#00f"};
      return (area - 1) / 3 == map ? channels[(area - 1) % 3] : "#000";
    };
    Subtract(Draw(scale, plain + FillAreas(choose)), black, mask, map * black.height);
  }
  SpreadShares(mask, black);
  return mask;
}

Picture Drawing::DrawLight(float scale, const std::string& style) const {
  std::string areas = style + FillAreas([](int) { return "#000"; });
  Picture dark = Draw(scale, std::string(".light,.shade") + hidden + areas), light(dark.width, dark.height);
  Subtract(Draw(scale, std::string(".shade") + hidden + areas), dark, light, 0);
  return light;
}
