#pragma once
#include <filesystem>
#include <string>

#include "engine/render/canvas/ShelfPacker.h"
#include "tools/pictures/Drawing.h"

/// The pictures of one folder at one scale. Small ones are packed into sheets, large ones have files of their own, and a list
/// says where each one is.
class Sheets {
 public:
  Sheets(std::string name, float scale) : m_name(std::move(name)), m_scale(scale) {}

  /// `address` is the drawing's path without its ending.
  void Add(const std::string& address, const Drawing& drawing);
  /// Writes NAME.txt, and the pictures that it names.
  void Write(const std::filesystem::path& folder);

 private:
  static constexpr int side = 1024;
  static constexpr float largest = 2048;  // all phones can use pictures of this size
  struct Cut {
    int left = 0, bottom = 0, width = 0, height = 0;  // the part without transparent edges
  };
  struct Entry {
    std::string address;
    const Drawing* drawing;
    float scale;
    Picture picture;
    Cut cut;
    std::string parts;  // see DrawnParts
    std::string file;   // the picture's name without its ending
    int x = 0, y = 0;
    int maps = 15;  // see DrawnParts
  };
  /// Another texture of a drawing.
  struct Layer {
    std::string address;
    Picture picture;
    bool isFigure = false;  // see DrawingChoices
  };
  struct Page {
    ShelfPacker packer{side};
    int used = 0;  // rows that are filled, from the bottom
  };
  static Cut Trim(const Picture& picture);
  void Place(Entry& entry);
  std::string SpriteLine(const Entry& entry, const std::string& address) const;

  std::string m_name;
  float m_scale;
  std::vector<Entry> m_entries;
  std::vector<Layer> m_layers;
  std::vector<Page> m_pages;
};
