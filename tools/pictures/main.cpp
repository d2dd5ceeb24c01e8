// draw_pictures FOLDER SCALE OUT DRAWINGS…: draws every SVG file in FOLDER of each DRAWINGS at a scale, into OUT/FOLDER.txt
// (with a dash for each slash) and the pictures that it names. The client reads only these. CMake runs it for each folder in
// which something has changed.
#include <algorithm>
#include <deque>
#include <iostream>
#include <map>

#include "tools/pictures/Sheets.h"

int main(int argc, char** argv) {
  if (argc < 5) {
    std::cerr << "draw_pictures FOLDER SCALE OUT DRAWINGS...\n";
    return 2;
  }
  std::string folder = argv[1];
  std::map<std::string, std::filesystem::path> files;  // by address
  for (int i = 4; i < argc; i++)
    for (std::error_code missing;
         auto& entry : std::filesystem::directory_iterator(std::filesystem::path(argv[i]) / folder, missing))
      if (entry.path().extension() == ".svg") files[folder + "/" + entry.path().stem().string()] = entry.path();

  std::string name = folder;
  std::ranges::replace(name, '/', '-');
  Sheets sheets(name, std::stof(argv[2]));
  std::deque<Drawing> drawings;
  bool broken = false;
  for (auto& [address, file] : files) try {
      if (address.find(' ') != address.npos) throw std::runtime_error("a picture's name has no blanks");
      sheets.Add(address, drawings.emplace_back(file));
    } catch (const std::exception& failure) {
      std::cerr << file.string() << ": " << failure.what() << "\n";
      broken = true;
    }
  if (broken) return 1;
  sheets.Write(argv[3]);
}
