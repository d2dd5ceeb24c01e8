// make_sounds FILE VOICES OUT: plays every `sound` of a file and writes OUT/NAME.flac and the list OUT/FILE.txt, which the
// client reads. VOICES is a file with voices for all. See docs/sounds.md. CMake runs it when one of them has changed.
#include <filesystem>
#include <fstream>
#include <iostream>
#include <sndfile.h>
#include <sstream>

#include "engine/base/FromText.h"
#include "engine/objects/TemplateLines.h"
#include "tools/sounds/Studio.h"

namespace {
struct Book {
  std::vector<Voice> voices;
  std::vector<Piece> pieces;
};

class Reader {
 public:
  Reader(std::filesystem::path file, Book& book) : m_file(std::move(file)), m_book(book) {}

  bool Read() {
    std::ifstream in(m_file);
    std::stringstream text;
    text << in.rdbuf();
    std::vector<TemplateMistake> mistakes;
    for (const TemplateLine& line : ReadTemplateLines(text.str(), mistakes)) ReadLine(line);
    for (const TemplateMistake& mistake : mistakes) Fail(mistake.line, mistake.text);
    return m_sound;
  }

 private:
  void ReadLine(const TemplateLine& line) {
    if (line.depth == 0 && line.kind == "voice")
      m_inVoice = true, Fill(line, m_book.voices.emplace_back(Voice{line.name}));
    else if (line.depth == 0 && line.kind == "sound")
      m_inVoice = false, Fill(line, m_book.pieces.emplace_back(Piece{line.name}));
    else if (line.depth == 0)
      Fail(line.number, "expected voice or sound, not " + line.kind);
    else if (m_inVoice)
      Fill(line, m_book.voices.back().layers.emplace_back());
    else if (line.kind == "layer")
      AddLayer(line, m_book.pieces.back());
    else
      Fill(line, m_book.pieces.back().tracks.emplace_back(Track{line.kind}));
  }

  /// A voice of its own with one note; `at` and `notes` belong to the track, the rest to the layer.
  void AddLayer(const TemplateLine& line, Piece& piece) {
    TemplateLine track = line, layer = line, voice = line;
    auto belongs = [](const TemplateMember& member, auto... names) { return ((member.name == names) || ...); };
    std::erase_if(track.members, [&](auto& m) { return !belongs(m, "at", "notes", "step"); });
    std::erase_if(voice.members, [&](auto& m) { return !belongs(m, "room"); });
    std::erase_if(layer.members, [&](auto& m) { return belongs(m, "at", "notes", "step", "room"); });
    std::string name = "layer" + std::to_string(piece.own.size());
    Fill(voice, piece.own.emplace_back(Voice{name}));
    Fill(layer, piece.own.back().layers.emplace_back());
    Fill(track, piece.tracks.emplace_back(Track{name}));
  }

  template <class T> void Fill(const TemplateLine& line, T& out) {
    for (const TemplateMember& member : line.members) {
      std::string mistake = "means nothing here";
      EachField<T>([&](const char* name, auto field) {
        if (member.name == name) mistake = FromText(member.value, out.*field);
      });
      if (!mistake.empty()) Fail(line.number, member.name + ": " + mistake);
    }
  }

  void Fail(int line, const std::string& mistake) {
    std::cerr << m_file.string() << ":" << line << ": " << mistake << "\n";
    m_sound = false;
  }

  std::filesystem::path m_file;
  Book& m_book;
  bool m_inVoice = false;
  bool m_sound = true;
};

void Write(const std::filesystem::path& path, const Samples& samples) {
  SF_INFO info{0, frequency, 2, SF_FORMAT_FLAC | SF_FORMAT_PCM_16, 0, 0};
  SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
  if (!file) throw std::runtime_error(sf_strerror(nullptr));
  std::vector<float> both;
  for (size_t i = 0; i < samples.size(); i++) both.insert(both.end(), {samples.left[i], samples.right[i]});
  sf_writef_float(file, both.data(), sf_count_t(samples.size()));
  sf_close(file);
}
}  // namespace

int main(int argc, char** argv) {
  if (argc != 4) {
    std::cerr << "make_sounds FILE VOICES OUT\n";
    return 2;
  }
  Book book;
  if (!Reader(argv[2], book).Read() || !Reader(argv[1], book).Read()) return 1;
  std::filesystem::path out = argv[3];
  std::filesystem::create_directories(out);
  std::ostringstream list;
  Studio studio(book.voices);
  std::map<std::string, Samples> finished;  // a loop stands before its intro
  for (const Piece& piece : book.pieces) try {
      auto loop = finished.find(piece.into);
      if (!piece.into.empty() && loop == finished.end()) throw std::runtime_error("no loop " + piece.into + " before it");
      const Samples& made = finished[piece.name] = studio.Make(piece, loop == finished.end() ? nullptr : &loop->second);
      Write(out / (piece.name + ".flac"), made);
      list << "flac sounds/" << piece.name << " " << piece.name << ".flac\n";
    } catch (const std::exception& failure) {
      std::cerr << argv[1] << ": " << piece.name << ": " << failure.what() << "\n";
      return 1;
    }
  std::ofstream(out / std::filesystem::path(argv[1]).filename().replace_extension(".txt")) << list.str();
}
