#include "tools/sounds/Book.h"

#include <algorithm>
#include <map>
#include <span>

#include "engine/base/FromText.h"
#include "engine/objects/TemplateLines.h"

namespace {
class Reader {
 public:
  Reader(std::string file, Book& book) : m_file(std::move(file)), m_book(book) {}

  void Read(std::string_view text) {
    std::vector<TemplateMistake> mistakes;
    for (const TemplateLine& line : ForEachRow(ReadTemplateLines(text, mistakes))) ReadLine(line);
    for (const TemplateMistake& mistake : mistakes) Fail(mistake.line, mistake.text);
  }

 private:
  /// Repeats what has `each=TABLE` for each row of the table. There, * is the row's name, and $word its value of that name.
  std::vector<TemplateLine> ForEachRow(const std::vector<TemplateLine>& lines) {
    std::map<std::string, std::vector<TemplateLine>> tables;
    std::vector<TemplateLine> all;
    for (size_t first = 0, next; first < lines.size(); first = next) {
      for (next = first + 1; next < lines.size() && lines[next].depth > 0;) next++;
      std::span block(&lines[first], next - first);
      const TemplateMember* each = block[0].Member("each");
      if (block[0].kind == "table") {
        for (TemplateLine row : block.subspan(1)) {
          std::ranges::copy(block[0].members, std::back_inserter(row.members));  // they count where a row has no value
          tables[block[0].name].push_back(std::move(row));
        }
      } else if (!each) {
        std::ranges::copy(block, std::back_inserter(all));
      } else {
        if (!tables.contains(each->value)) Fail(block[0].number, "no table " + each->value + " above it");
        for (const TemplateLine& row : tables[each->value])
          for (const TemplateLine& line : block) all.push_back(PutIn(row, line));
      }
    }
    return all;
  }

  TemplateLine PutIn(const TemplateLine& row, TemplateLine line) {
    std::erase_if(line.members, [](const TemplateMember& member) { return member.name == "each"; });
    line.kind = PutIn(row, line.kind, line.number);
    line.name = PutIn(row, line.name, line.number);
    for (TemplateMember& member : line.members) member.value = PutIn(row, member.value, line.number);
    return line;
  }
  std::string PutIn(const TemplateLine& row, std::string_view text, int number) {
    std::string out;
    for (size_t i = 0; i < text.size(); i++) {
      if (text[i] == '*') out += row.kind;
      if (text[i] != '$' && text[i] != '*') out += text[i];
      if (text[i] != '$') continue;
      size_t end = std::min(text.find_first_not_of("abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ", i + 1), text.size());
      std::string word(text.substr(i + 1, end - i - 1));
      const TemplateMember* value = row.Member(word);
      if (!value) Fail(number, row.kind + " has no " + word);
      if (value) out += value->value;
      i = end - 1;
    }
    return out;
  }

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

  /// Makes a voice with this single layer, and a track that plays it. The line has the members of both.
  void AddLayer(const TemplateLine& line, Piece& piece) {
    TemplateLine track = line, layer = line, voice = line;
    auto belongs = [](const TemplateMember& member, auto... names) { return ((member.name == names) || ...); };
    std::erase_if(track.members, [&](auto& m) { return !belongs(m, "at", "notes", "step", "slide", "swell"); });
    std::erase_if(voice.members, [&](auto& m) { return !belongs(m, "room"); });
    std::erase_if(layer.members, [&](auto& m) { return belongs(m, "at", "notes", "step", "slide", "swell", "room"); });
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
    m_book.mistakes.push_back(m_file + ":" + std::to_string(line) + ": " + mistake);
  }

  std::string m_file;
  Book& m_book;
  bool m_inVoice = false;
};
}  // namespace

void Book::Read(std::string_view text, const std::string& file) { Reader(file, *this).Read(text); }
