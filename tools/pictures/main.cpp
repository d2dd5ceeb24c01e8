// draw_pictures CONTENT FOLDER SCALE OUT: draws every SVG file in CONTENT/FOLDER at a scale, into OUT/FOLDER.txt (with a
// dash for each slash) and the pictures that it names. The client reads only these. CMake runs it for each folder in which
// something has changed.
#include <algorithm>
#include <deque>
#include <iostream>

#include "tools/pictures/Sheets.h"

int main(int argc, char** argv) {
  if (argc != 5) {
    std::cerr << "draw_pictures CONTENT FOLDER SCALE OUT\n";
    return 2;
  }
  std::filesystem::path content = argv[1];
  std::vector<std::filesystem::path> files;
  for (auto& entry : std::filesystem::directory_iterator(content / argv[2]))
    if (entry.path().extension() == ".svg") files.push_back(entry.path());
  std::ranges::sort(files);

  std::string name = argv[2];
  std::ranges::replace(name, '/', '-');
  Sheets sheets(name, std::stof(argv[3]));
  std::deque<Drawing> drawings;
  bool broken = false;
  for (std::filesystem::path& file : files) try {
      std::string address = std::filesystem::path(file).replace_extension().lexically_relative(content).generic_string();
      if (address.find(' ') != address.npos) throw std::runtime_error("a picture's name has no blanks");
      sheets.Add(address, drawings.emplace_back(file));
    } catch (const std::exception& failure) {
      std::cerr << file.string() << ": " << failure.what() << "\n";
      broken = true;
    }
  if (broken) return 1;
  sheets.Write(argv[4]);
}
