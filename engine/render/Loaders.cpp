/*
 * Teaches the asset store to make textures, sprites, shaders and materials from files, and chooses
 * the folder of pictures that suits the screen. Textures are first decoded and then made, while
 * the other three begin from the file's plain text. Sprites and materials ask for further assets
 * through AssetLoad, which ties them to their textures and shaders. Large work for the graphics
 * card goes to the CardQueue. A file in a wrong form ends in an exception with a readable message.
 */
#include "engine/render/Loaders.h"

#include <array>
#include <filesystem>
#include <map>
#include <optional>
#include <stdexcept>

#include "engine/assets/AssetStore.h"
#include "engine/assets/Content.h"
#include "engine/base/FromText.h"
#include "engine/base/Log.h"
#include "engine/device/Files.h"
#include "engine/render/CardQueue.h"
#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "engine/render/canvas/Atlas.h"

namespace {
struct DecodedTexture {
  IVec2 size;
  Picture picture;  // empty without a window; if somebody still needs the pixels, they are read then
  TextureLook look;
  std::vector<Picture> smaller;
};

DecodedTexture DecodeTexture(const AssetFile& file) {
  // The words come from tools/pictures/Sheets.cpp.
  auto says = [&](const char* word) { return file.entry.part.find(word) != std::string::npos; };
  DecodedTexture made{ReadPictureSize(file.bytes), {}, {}, {}};
  made.look = {.repeat = says("repeat"), .mipmaps = says("mipmaps"), .flat = says("flat"), .slanted = says("slanted")};
  // Without a window only the size is read, which layouts and sprites can use without the cost of
  // decoding.
  if (!Gpu::Context()) return made;
  made.picture = ReadPicture(file.bytes);
  if (made.look.mipmaps) made.smaller = SmallerVersions(made.picture);
  return made;
}

std::shared_ptr<Texture> MakeTexture(const AssetFile& file, DecodedTexture decoded) {
  // This refers into decoded. Only the picture and the smaller versions are moved out below, so it
  // stays valid.
  const TextureLook& look = decoded.look;
  // No pixels were decoded, so the texture keeps the file's bytes and decodes them when asked. It
  // isn't queued for the card either.
  if (decoded.picture.pixels.empty())
    return std::make_shared<Texture>(
        decoded.size, [bytes = file.bytes] { return ReadPicture(bytes); }, file.entry.address, look);
  auto texture = std::make_shared<Texture>(std::move(decoded.picture), file.entry.address, look);
  texture->SetSmallerVersions(std::move(decoded.smaller));
  // Compares areas, not sides: a texture four pages wide and an eighth of a page high has half a
  // page's area and isn't large.
  bool isLarge = texture->size().x * texture->size().y > Atlas::pageSide * Atlas::pageSide;  // too large for the atlas
  bool isFigure = look.flat;                                                                 // never on a canvas
  // A large texture that has a mask keeps its pixels in memory, unless it is a figure.
  if (isFigure || (isLarge && !Assets().Knows<Texture>(file.entry.address + "_mask"))) {
    // Keeps the path and not the bytes, so neither form of the picture has to stay in memory. The
    // file is read again if the pixels are needed.
    texture->KeepOnCardOnly([path = file.entry.file] { return ReadPicture(ReadFile(path)); });
    CardQueue::Add(std::weak_ptr<const Texture>(texture));
  }
  return texture;
}

/// Reads "name,numbers…", as written by tools/pictures/Parts.cpp.
SpritePart MakePart(std::string_view text) {
  std::vector<std::string_view> words = Split(text, ',');
  std::array<float, 10> n{};
  // The name and ten numbers make eleven words. Another count is an error, but a word that isn't a
  // number silently becomes 0.
  if (words.size() != n.size() + 1) throw std::runtime_error("its list of parts has another form");
  for (size_t i = 0; i < n.size(); i++) n[i] = ParseFloat(words[i + 1]).value_or(0);
  return {std::string(words[0]), int(n[0]), {n[1], n[2]}, {n[3], n[4]}, {n[5], n[6]}, {int(n[7]), int(n[8])}, n[9] != 0};
}

/// Reads "address of the texture, numbers…;parts", as written by tools/pictures/Sheets.cpp.
std::shared_ptr<Sprite> MakeSprite(const AssetFile& file, AssetLoad load) {
  // The first piece describes the sprite itself, with an address and sixteen numbers. Each further
  // piece is one part.
  std::vector<std::string_view> pieces = Split(file.entry.part, ';'), parts = Split(pieces[0], ',');
  std::array<float, 16> n{};
  if (parts.size() != n.size() + 1) throw std::runtime_error("its list has another form");
  for (size_t i = 0; i < n.size(); i++) n[i] = ParseFloat(parts[i + 1]).value_or(0);
  auto sprite = std::make_shared<Sprite>();
  sprite->name = file.entry.address;
  sprite->texture = load.Need<Texture>(parts[0]);
  sprite->corner = {int(n[0]), int(n[1])};
  sprite->visible = {int(n[2]), int(n[3])};
  sprite->size = {n[6], n[7]};
  // The last two are what remains on the far sides. With a width of 20, 3 trimmed before and 10
  // visible, 20 - 3 - 10 = 7 are trimmed after.
  sprite->trimmed = {n[4], n[5], n[6] - n[4] - n[2], n[7] - n[5] - n[3]};
  sprite->border = {n[8], n[9], n[10], n[11]};
  sprite->pivot = {n[12], n[13]};
  sprite->density = n[14];
  sprite->maskMaps = int(n[15]);
  for (size_t i = 1; i < pieces.size(); i++) sprite->parts.push_back(MakePart(pieces[i]));
  std::string mask = file.entry.address + "_mask", light = file.entry.address + "_light";
  // Most sprites can do without these, so the store is asked first; needing an unknown address is
  // thereby avoided.
  if (Assets().Knows<Texture>(mask)) sprite->mask = load.Need<Texture>(mask);
  if (Assets().Knows<Texture>(light)) sprite->light = load.Need<Texture>(light);
  return sprite;
}

PropertyValue ReadNumbers(std::string_view text) {
  PropertyValue value;
  if (std::string mistake = FromText(text, value); !mistake.empty()) throw std::runtime_error(mistake);
  return value;
}

// Reads lines of name=value. The text is taken by value, because a coroutine's parameters must
// outlive its waiting.
Task<std::shared_ptr<Material>> MakeMaterial(std::string text, AssetFile, AssetLoad load) {
  std::vector<std::pair<std::string, std::string>> values;
  for (std::string_view line : Split(text, '\n')) {
    // Cuts off a comment only where a space precedes the #, so "_Shine=2 #bright" becomes
    // "_Shine=2", while a # inside a word stays. Only the first = divides a line; lines without
    // one are skipped.
    line = Trim(line.substr(0, line.find(" #")));
    size_t equals = line.find('=');
    if (!line.starts_with('#') && equals != line.npos) values.emplace_back(line.substr(0, equals), line.substr(equals + 1));
  }
  if (values.empty() || values[0].first != "shader") throw std::runtime_error("its first line should be shader=address");
  Asset<Shader> shader = load.Need<Shader>(values[0].second);
  // The shader must be there before the values are read, as its properties tell whether a value is
  // a texture's address or numbers.
  co_await shader.Loaded();
  if (!shader) throw std::runtime_error(shader.failure());
  auto material = std::make_shared<Material>(std::static_pointer_cast<Shader>(shader.record()->value));
  std::string_view drawnWith;  // the shader's #defines, separated by commas; with them it can be compiled early
  for (size_t i = 1; i < values.size(); i++) {
    if (values[i].first == "drawnWith") {
      // This is no property of the shader, so it must not reach Set. If it is given twice, the
      // last one counts.
      drawnWith = values[i].second;
      continue;
    }
    // A name that the shader doesn't know is read as numbers, so text in its place throws.
    const Shader::Property* property = shader->Find(PropertyIdOf(values[i].first));
    bool isTexture = property && property->type == Shader::Property::Type::Texture;
    if (isTexture)
      material->Set(values[i].first, load.Need<Texture>(values[i].second));
    else
      material->Set(values[i].first, ReadNumbers(values[i].second));
  }
  // Each piece is one combination to compile, so "A,B" queues two. The pieces are copied, as they
  // point into values, which ends with this function.
  for (std::string_view defines : Split(drawnWith, ','))
    CardQueue::Add(std::weak_ptr<const Material>(material), std::string(defines));
  co_return material;
}
}  // namespace

void RegisterRenderLoaders() {
  AssetStore& assets = Assets();
  auto text = [](const AssetFile& file) { return file.bytes; };
  assets.AddLoader<Texture, DecodedTexture>(
      {"texture", "png"}, DecodeTexture,
      [](DecodedTexture decoded, AssetFile file, AssetLoad) { return DoneTask(MakeTexture(file, std::move(decoded))); });
  assets.AddLoader<Sprite, std::string>(
      {"sprite"}, text, [](std::string, AssetFile file, AssetLoad load) { return DoneTask(MakeSprite(file, std::move(load))); });
  assets.AddLoader<Shader, std::string>({"shader"}, text, [](std::string source, AssetFile file, AssetLoad) {
    return DoneTask(std::make_shared<Shader>(file.entry.address, source));
  });
  assets.AddLoader<Material, std::string>({"material"}, text, MakeMaterial);
}

void AddPictures(float pixelsPerUnit) {
  const Folder& program = Files().program;
  // Sorted by scale, which lower_bound needs. Folders whose names aren't numbers are left out.
  std::map<float, std::filesystem::path> scales;
  std::error_code error;
  // With an error code, a missing folder gives an empty walk instead of an exception, and the
  // message below reports it.
  for (auto& entry : std::filesystem::directory_iterator(program.Path("pictures"), error))
    if (std::optional<float> scale = ParseFloat(entry.path().filename().string())) scales[*scale] = entry.path();
  if (scales.empty()) return LogError("There are no pictures beside the program, in {}", program.Path("pictures"));

  // Takes the smallest scale that is enough. With folders 1, 2 and 4, 2.1 pixels per unit give
  // 1.91 and so folder 2, but 2.3 give 2.09 and so folder 4. Beyond the largest, the largest is
  // used.
  auto best = scales.lower_bound(pixelsPerUnit / 1.1f);  // drawing a picture slightly larger than it is can't be seen
  if (best == scales.end()) --best;
  AddMadeContent(best->second);
}
