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

/// One value for one component; `base` is where the template that it was read in begins among the nodes.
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
  int parent = -1;  // always before its children; −1 for a root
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
  size_t mainPart = 0;  // the one that its line names; neighbours that it needs come before it
  std::vector<TemplateOffer> offers;
};

/// A tree of objects that is ready to be copied: nested templates are merged in, all texts are read.
class TemplateData {
 public:
  std::vector<TemplateNode> nodes;

  /// Builds objects, components, values and stored listeners, all asleep; gives the roots.
  std::vector<std::unique_ptr<Object>> Build(World& world) const;
};

/// A whole scene: all outermost objects of its file are its roots.
struct SceneData : TemplateData {};

/// A template from its text; throws all its mistakes, a line each. For tests and tools.
Template ReadTemplate(std::string_view text, std::string name = "text");

/// Makes ".template" and ".scene" files known to the asset store.
void RegisterTemplateLoaders();

/// Reads outermost entries of other modules, as `clip` and `machine`: the entry's line and all below it.
/// The result is found by members of type Asset<T> in the same file, by the entry's name. The first of its kind in a
/// file "Name.machine" is an asset of its own, with that address.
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
