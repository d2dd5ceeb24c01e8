#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/AssetStore.h"
#include "engine/objects/Class.h"
#include "engine/objects/Object.h"
#include "engine/objects/TemplateLines.h"

class World;
class TemplateData;
using Template = Asset<TemplateData>;

/// A value that each copy's component gets. `base` is the first node of the template in which the value stands.
struct TemplateSetting {
  std::shared_ptr<const Setter> set;
  int base = 0;
};

struct TemplatePart {
  const ClassInfo* info = nullptr;
  bool enabled = true;
  std::vector<TemplateSetting> settings;
};

/// An inner member that users of a template may set under a name of its own.
struct TemplateOffer {
  std::string name;
  int node = 0;
  std::string member;
};

struct TemplateNode {
  std::string name;
  std::string tag;
  int parent = -1;  // its place among the nodes, always an earlier one; −1 for a root
  bool active = true;
  bool hit = true;
  bool gone = false;    // left out by a user of the template, with all below it
  bool nested = false;  // came from another template
  bool isRect = false;
  uint8_t layer = 0;
  RectValues rect;
  Vec3 position{0, 0, 0};
  Quat rotation{1, 0, 0, 0};
  Vec3 scale{1, 1, 1};
  std::vector<TemplatePart> parts;
  size_t mainPart = 0;  // the component that the object's line names; what it requires comes before it
  std::vector<TemplateOffer> offers;
};

/// A tree of objects that is ready to be copied. Nested templates are part of it, and all values have been read from their texts.
class TemplateData {
 public:
  std::vector<TemplateNode> nodes;

  /// Makes a copy, with everything in it asleep, and gives its roots.
  std::vector<std::unique_ptr<Object>> Build(World& world) const;
};

/// A whole scene. All outermost objects of its file are its roots.
struct SceneData : TemplateData {};

/// Makes a template of a text, for tests and tools. Throws all mistakes together, one in each line.
Template ReadTemplate(std::string_view text, std::string name = "text");

/// Makes ".template" and ".scene" files known to the asset store.
void RegisterTemplateLoaders();

/// Lets another module read entries such as `clip` and `machine` in templates. The reader gets the entry's line and all lines
/// below it. Members of type Asset<T> in the same file find its result by the entry's name. The first entry in a file
/// "Name.machine" is an asset with the address "Name".
class TemplateReader;
using TemplateEntryReader = std::function<std::shared_ptr<void>(const std::vector<TemplateLine>& lines, TemplateReader&)>;
void RegisterTemplateEntry(std::string kind, std::type_index type, TemplateEntryReader reader);
std::shared_ptr<void> ReadEntryFile(const std::string& text, const AssetFile& source, AssetLoad load, std::type_index type);
template <class T, class F> void RegisterTemplateEntry(std::string kind, F reader) {
  Assets().AddLoader<T, std::string>(
      {kind}, [](const AssetFile& file) { return file.bytes; },
      [](std::string text, AssetFile source, AssetLoad load) {
        return DoneTask(std::static_pointer_cast<T>(ReadEntryFile(text, source, std::move(load), typeid(T))));
      });
  RegisterTemplateEntry(std::move(kind), typeid(T), [reader](const std::vector<TemplateLine>& lines, TemplateReader& context) {
    std::shared_ptr<T> value = reader(lines, context);
    return std::shared_ptr<void>(std::move(value));
  });
}
