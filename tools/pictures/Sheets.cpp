#include "tools/pictures/Sheets.h"

#include <algorithm>
#include <cstring>
#include <fstream>
#include <map>
#include <sstream>
#include <stdexcept>

#include "tools/pictures/Parts.h"

void Sheets::Add(const std::string& address, const Drawing& drawing) {
  const DrawingChoices& choices = drawing.choices;
  float scale = std::min(m_scale, largest / std::max(drawing.width, drawing.height));
  auto add = [&](const std::string& name, Picture picture) {
    bool whole = choices.alone || choices.tiles || !choices.border.empty();
    Cut cut = whole ? Cut{0, 0, picture.width, picture.height} : Trim(picture);
    m_entries.push_back({name, &drawing, scale, std::move(picture), cut, {}, {}});
  };
  if (!choices.parts.empty()) {
    DrawnParts parts(drawing, scale);
    add(address, std::move(parts.picture));
    m_entries.back().parts = std::move(parts.text);
    m_entries.back().scale = parts.scale;
    m_entries.back().maps = parts.maps;
    if (choices.recolor) {
      m_layers.push_back({address + "_mask", std::move(parts.mask), choices.figure > 0});
      m_layers.push_back({address + "_light", std::move(parts.light), choices.figure > 0});
    }
  } else if (choices.recolor) {
    add(address, drawing.DrawBase(scale));
    m_layers.push_back({address + "_mask", drawing.DrawMask(scale / 2)});  // lines between the areas hide its larger pixels
    m_layers.push_back({address + "_light", drawing.DrawLight(scale / 2)});
  } else if (choices.colors.empty()) {
    add(address, drawing.Draw(scale));
  }
  for (auto& [name, color] : choices.colors) add(address + "_" + name, drawing.Draw(scale, "svg{color:" + color + "}"));
}

namespace {
std::string FileFor(std::string address) {
  std::ranges::replace(address, '/', '-');
  return address;
}

/// Reduces the colours to those that fit into 16 bits, as figures are kept with 16 bits a pixel.
void Coarsen(Picture& picture) {
  for (uint8_t& value : picture.pixels) value = uint8_t((value + 8) / 17 * 17);
}

void WritePicture(const std::filesystem::path& folder, const std::string& name, const Picture& picture) {
  std::ofstream(folder / (name + ".png"), std::ios::binary) << WritePng(picture);
}
}  // namespace

/// Finds the part without transparent edges, but leaves one transparent pixel, so that turned pictures have smooth edges.
Sheets::Cut Sheets::Trim(const Picture& picture) {
  int left = picture.width, right = -1, bottom = picture.height, top = -1;
  for (int y = 0; y < picture.height; y++)
    for (int x = 0; x < picture.width; x++) {
      if (picture.At(x, y)[3] == 0) continue;
      left = std::min(left, x);
      right = std::max(right, x);
      bottom = std::min(bottom, y);
      top = std::max(top, y);
    }
  if (right < 0) return {0, 0, 1, 1};
  left = std::max(left - 1, 0);
  bottom = std::max(bottom - 1, 0);
  return {left, bottom, std::min(right + 2, picture.width) - left, std::min(top + 2, picture.height) - bottom};
}

void Sheets::Place(Entry& entry) {
  if (entry.drawing->choices.alone || std::max(entry.cut.width, entry.cut.height) > side / 2) {
    entry.file = FileFor(entry.address);
    return;
  }
  std::optional<ShelfPacker::Place> place;
  size_t page = 0;
  for (; page < m_pages.size() && !place; page++) place = m_pages[page].packer.Add(entry.cut.width, entry.cut.height);
  if (!place) {
    place = m_pages.emplace_back().packer.Add(entry.cut.width, entry.cut.height);
    page++;
  }
  entry.file = m_name + "-" + std::to_string(page - 1);
  entry.x = place->x;
  entry.y = place->y;
  m_pages[page - 1].used = std::max(m_pages[page - 1].used, entry.y + entry.cut.height);
}

namespace {
void Copy(const Picture& from, int fromX, int fromY, int width, int height, Picture& to, int toX, int toY) {
  for (int y = 0; y < height; y++) memcpy(to.At(toX, toY + y), from.At(fromX, fromY + y), size_t(width) * 4);
}
}  // namespace

/// Describes a sprite in the list. engine/render/Loaders.cpp reads it.
std::string Sheets::SpriteLine(const Entry& entry, const std::string& address) const {
  const DrawingChoices& choices = entry.drawing->choices;
  std::ostringstream line;
  line << "sprite " << address << " - part=" << (choices.alone ? entry.address : "pictures/" + entry.file);
  for (int number : {entry.x, entry.y, entry.cut.width, entry.cut.height, entry.cut.left, entry.cut.bottom})
    line << "," << number;
  line << "," << entry.drawing->width * entry.scale << "," << entry.drawing->height * entry.scale;
  for (size_t i = 0; i < 4; i++) line << "," << (choices.border.empty() ? 0 : choices.border[i] * entry.scale);
  line << "," << choices.pivot[0] << "," << choices.pivot[1] << "," << choices.density * entry.scale << "," << entry.maps;
  line << entry.parts;
  if (!choices.labels.empty()) line << " labels=" << choices.labels;
  return line.str() + "\n";
}

namespace {
/// Replaces a star in the second address by the colour's name.
std::string SecondAddress(std::string also, const std::string& address) {
  if (size_t star = also.find('*'); star != also.npos) also.replace(star, 1, address.substr(address.rfind('_') + 1));
  return also;
}
}  // namespace

void Sheets::Write(const std::filesystem::path& folder) {
  std::vector<Entry*> tallestFirst;
  for (Entry& entry : m_entries) tallestFirst.push_back(&entry);
  std::ranges::stable_sort(tallestFirst, std::greater(), [](const Entry* entry) { return entry->cut.height; });
  for (Entry* entry : tallestFirst) Place(*entry);

  std::map<std::string, Picture> files;
  for (size_t page = 0; page < m_pages.size(); page++)
    files[m_name + "-" + std::to_string(page)] = Picture(side, m_pages[page].used);
  for (Entry& entry : m_entries) {
    const Cut& cut = entry.cut;
    Picture& file = files.try_emplace(entry.file, cut.width, cut.height).first->second;
    if (entry.drawing->choices.figure > 0) Coarsen(entry.picture);
    Copy(entry.picture, cut.left, cut.bottom, cut.width, cut.height, file, entry.x, entry.y);
  }

  std::filesystem::create_directories(folder);
  std::ofstream list(folder / (m_name + ".txt"));
  std::map<std::string, std::string> textures;
  for (auto& [name, picture] : files) {
    WritePicture(folder, name, picture);
    textures[name] = "texture pictures/" + name + " " + name + ".png";
  }
  for (const Entry& entry : m_entries)
    if (const DrawingChoices& choices = entry.drawing->choices; choices.alone)
      textures[entry.file] = "texture " + entry.address + " " + entry.file +
                             ".png part=" + (choices.figure > 0 ? "flat" : "mipmaps") + (choices.tiles ? ",repeat" : "") +
                             (choices.floor ? ",slanted" : "");
  for (auto& [name, line] : textures) list << line << "\n";
  for (Layer& layer : m_layers) {
    if (layer.isFigure) Coarsen(layer.picture);
    WritePicture(folder, FileFor(layer.address), layer.picture);
    list << "texture " << layer.address << " " << FileFor(layer.address) << ".png" << (layer.isFigure ? " part=flat" : "")
         << "\n";
  }
  for (const Entry& entry : m_entries) {
    list << SpriteLine(entry, entry.address);
    const DrawingChoices& choices = entry.drawing->choices;
    if (!choices.also.empty()) list << SpriteLine(entry, SecondAddress(choices.also, entry.address));
    if (!choices.index.empty()) list << SpriteLine(entry, entry.address.substr(0, entry.address.rfind('/') + 1) + choices.index);
  }
  if (!list.flush()) throw std::runtime_error("cannot write " + folder.string());
}
