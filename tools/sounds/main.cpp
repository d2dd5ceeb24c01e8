// make_sounds FILE VOICES OUT: plays every `sound` of a file and writes OUT/NAME.ogg and the list OUT/FILE.txt, which
// the client reads. VOICES is a file with voices for all. See docs/sounds.md. CMake runs it when one of them has changed.
#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <sndfile.h>
#include <sstream>

#include "tools/sounds/Book.h"
#include "tools/sounds/Studio.h"

namespace {
void Write(const std::filesystem::path& path, const Samples& samples) {
  SF_INFO info{0, frequency, 2, SF_FORMAT_OGG | SF_FORMAT_VORBIS, 0, 0};
  SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
  if (!file) throw std::runtime_error(sf_strerror(nullptr));
  std::vector<float> both;
  for (size_t i = 0; i < samples.size(); i++) both.insert(both.end(), {samples.left[i], samples.right[i]});
  for (size_t i = 0; i < samples.size(); i += 4096)  // the encoder fails if it gets much more at once
    sf_writef_float(file, &both[2 * i], sf_count_t(std::min<size_t>(4096, samples.size() - i)));
  sf_close(file);
}
}  // namespace

int main(int argc, char** argv) {
  if (argc != 4) {
    std::cerr << "make_sounds FILE VOICES OUT\n";
    return 2;
  }
  Book book;
  for (const char* file : {argv[2], argv[1]}) {
    std::stringstream text;
    text << std::ifstream(file).rdbuf();
    book.Read(text.str(), file);
  }
  for (const std::string& mistake : book.mistakes) std::cerr << mistake << "\n";
  if (!book.mistakes.empty()) return 1;
  std::filesystem::path out = argv[3];
  std::filesystem::create_directories(out);
  std::ostringstream list;
  Studio studio(book.voices);
  std::map<std::string, Samples> finished;  // a loop stands before its intro
  for (const Piece& piece : book.pieces) try {
      auto loop = finished.find(piece.into);
      if (!piece.into.empty() && loop == finished.end()) throw std::runtime_error("no loop " + piece.into + " before it");
      const Samples& made = finished[piece.name] = studio.Make(piece, loop == finished.end() ? nullptr : &loop->second);
      Write(out / (piece.name + ".ogg"), made);
      list << "ogg sounds/" << piece.name << " " << piece.name << ".ogg\n";
    } catch (const std::exception& failure) {
      std::cerr << argv[1] << ": " << piece.name << ": " << failure.what() << "\n";
      return 1;
    }
  std::ofstream(out / std::filesystem::path(argv[1]).filename().replace_extension(".txt")) << list.str();
}
