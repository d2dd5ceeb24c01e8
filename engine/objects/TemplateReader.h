#pragma once
#include <string>
#include <string_view>

#include "engine/assets/AssetStore.h"
#include "engine/base/FromText.h"
#include "engine/base/TypeName.h"
#include "engine/objects/Listeners.h"
#include "engine/objects/Object.h"
#include "engine/objects/TemplateLines.h"

class TemplateData;
/// A tree that can be copied into the scene; see World::Instantiate.
using Template = Asset<TemplateData>;

/// The template that is being read, as the functions see it that read its members and entries.
class TemplateReader {
 public:
  virtual ~TemplateReader() = default;
  /// Notes a mistake in the present line. Reading goes on, so that all mistakes are found at once.
  virtual void Fail(std::string mistake) = 0;
  /// The place of an object with this name or path: the nearest one in the tree, or else any in the file. −1, and a mistake, if
  /// there is none.
  virtual int FindObject(std::string_view name) = 0;
  /// Whether that object has a component that passes the test.
  virtual bool HasComponent(int place, const std::function<bool(Component&)>& test) const = 0;
  /// Reads "Operation(argument)", "Name.Operation" or a list of these. `signalValue` is the type of the signal's own value.
  virtual std::vector<StoredListener> ReadListeners(std::string_view text, std::type_index signalValue) = 0;
  /// Finds a template by its name in this file, or by its address.
  virtual Template FindTemplate(std::string_view name) = 0;
  /// Finds an entry of this file, such as a clip, or else loads the asset with that address before the template is ready.
  template <class T> Asset<T> Need(std::string_view address) {
    if (auto entry = FindEntry(typeid(T), address)) return Asset<T>::Of(std::static_pointer_cast<T>(entry), std::string(address));
    Asset<T> asset = load().template Need<T>(address);
    if (asset.status() == AssetStatus::Invalid) Fail(asset.failure());
    return asset;
  }
  /// Finds an entry of this file. An empty asset, and no mistake, if there is none.
  template <class T> Asset<T> Entry(std::string_view name) {
    auto entry = FindEntry(typeid(T), name);
    return entry ? Asset<T>::Of(std::static_pointer_cast<T>(entry), std::string(name)) : Asset<T>();
  }
  /// Replaces each $name by its value from the style files.
  virtual std::string Resolve(std::string_view text) = 0;

  // The rest is for functions that read entries.
  /// Says which line is being read, for mistakes.
  virtual void AtLine(int number) = 0;
  /// The place of the object whose member refers to the entry. −1 if the entry has a file of its own.
  virtual int place() const = 0;
  /// Reads a member of a component that the entry will add later. Such a member can't refer to an object.
  virtual Setter ReadMember(const ClassInfo& info, const TemplateMember& member) = 0;

 protected:
  virtual AssetLoad& load() = 0;
  virtual std::shared_ptr<void> FindEntry(std::type_index type, std::string_view name) = 0;
};

/// Lets a function that sets a member of type T be used as a MemberSetter.
template <class T, class F> MemberSetter SetterFor(F set) {
  return [set = std::move(set)](void* member, const BuiltObjects& built) { set(*static_cast<T*>(member), built); };
}

/// Reads the text of a member of type T, and gives a function that sets the member in each copy; an empty one after a mistake.
/// This general form serves all types that FromText can read.
template <class T> struct MemberText {
  static MemberSetter Read(std::string_view text, TemplateReader& reader) {
    T value{};
    if (std::string mistake = FromText(text, value); !mistake.empty()) {
      reader.Fail(std::move(mistake));
      return {};
    }
    return SetterFor<T>([value = std::move(value)](T& member, const BuiltObjects&) { member = value; });
  }
};

template <class T> struct MemberText<Ref<T>> {
  static MemberSetter Read(std::string_view text, TemplateReader& reader) {
    int place = reader.FindObject(text);
    if (place < 0) return {};
    if constexpr (!std::is_same_v<T, Object>) {
      if (!reader.HasComponent(place, [](Component& component) { return dynamic_cast<T*>(&component) != nullptr; })) {
        reader.Fail(std::string(text) + " has no " + TypeName<T>());
        return {};
      }
    }
    return SetterFor<Ref<T>>([place](Ref<T>& member, const BuiltObjects& built) {
      if (built[place]) member = RefToComponent<T>(*built[place]);
    });
  }
};

template <class T> struct MemberText<Asset<T>> {
  static MemberSetter Read(std::string_view text, TemplateReader& reader) {
    Asset<T> asset = reader.Need<T>(text);
    return SetterFor<Asset<T>>([asset](Asset<T>& member, const BuiltObjects&) { member = asset; });
  }
};

template <> struct MemberText<Template> {
  static MemberSetter Read(std::string_view text, TemplateReader& reader) {
    Template found = reader.FindTemplate(text);
    return SetterFor<Template>([found](Template& member, const BuiltObjects&) { member = found; });
  }
};

template <class T> struct MemberText<std::vector<T>> {
  static MemberSetter Read(std::string_view text, TemplateReader& reader) {
    std::vector<MemberSetter> items;
    for (const std::string& item : ListItems(text)) items.push_back(MemberText<T>::Read(item, reader));
    return SetterFor<std::vector<T>>([items = std::move(items)](std::vector<T>& member, const BuiltObjects& built) {
      member.clear();
      for (const MemberSetter& set : items) {
        T item{};
        if (set) set(&item, built);
        member.push_back(std::move(item));
      }
    });
  }
};
