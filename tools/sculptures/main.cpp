// make_sculpture FILE ADDRESS OUT: makes the mesh of a `sculpture` text. Writes it and its list to OUT, where the client reads
// them. See docs/trainer.md. CMake runs it when the file has changed.
#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <sstream>

#include "engine/render/world/MeshFile.h"
#include "tools/sculptures/SculptureText.h"

namespace {
std::string ReadWhole(const std::filesystem::path& file) {
  std::ifstream in(file);
  if (!in) throw std::runtime_error("There is no " + file.string());
  std::stringstream text;
  text << in.rdbuf();
  return text.str();
}

/// Replaces a line such as `shape torso` by the lines of shapes/torso.shape, which lies beside the file.
std::string PutInShapes(const std::string& text, const std::filesystem::path& folder, const std::string& indent = {}) {
  std::string all, line;
  for (std::istringstream lines(text); std::getline(lines, line);) {
    size_t begin = line.find_first_not_of(' ');
    if (begin != line.npos && line.compare(begin, 6, "shape ") == 0) {
      std::string name = line.substr(begin + 6);
      name = name.substr(0, name.find(' '));
      all += PutInShapes(ReadWhole(folder / "shapes" / (name + ".shape")), folder, indent + line.substr(0, begin));
    } else if (begin != line.npos) {
      all += indent + line + "\n";
    }
  }
  return all;
}

void Make(const std::filesystem::path& file, const std::string& address, const std::filesystem::path& out) {
  std::shared_ptr<Mesh> mesh = ReadSculpture(PutInShapes(ReadWhole(file), file.parent_path()), address);
  std::string name = address;
  std::ranges::replace(name, '/', '-');
  std::filesystem::create_directories(out);
  std::ofstream(out / (name + ".sculpted"), std::ios::binary) << WriteMeshFile(*mesh);
  std::ofstream(out / (name + ".txt")) << "sculpted " << address << " " << name << ".sculpted\n";
}
}  // namespace

int main(int argc, char** argv) {
  if (argc != 4) {
    std::cerr << "make_sculpture FILE ADDRESS OUT\n";
    return 2;
  }
  try {
    Make(argv[1], argv[2], argv[3]);
  } catch (const std::exception& failure) {
    std::cerr << failure.what() << "\n(lines count with those of the shapes)\n";
    return 1;
  }
}
