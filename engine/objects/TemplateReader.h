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

/// What a member's reader may ask of the template that is being read.
class TemplateReader {
 public:
  virtual ~TemplateReader() = default;
  /// Notes a mistake at the present line; reading goes on, so that all are told at once.
  virtual void Fail(std::string mistake) = 0;
  /// The place of an object by name or path: the nearest in the tree, then in the whole file. −1 and a mistake if none.
  virtual int FindObject(std::string_view name) = 0;
  /// Whether that object has a component that passes the test.
  virtual bool HasComponent(int place, const std::function<bool(Component&)>& test) const = 0;
  /// "Operation(argument)", "Name.Operation" or a list of these; `signalValue` is what the signal itself can hand on.
  virtual std::vector<StoredListener> ReadListeners(std::string_view text, std::type_index signalValue) = 0;
  /// A second object of this file, or another file.
  virtual Template FindTemplate(std::string_view name) = 0;
  /// An entry of this file, as a clip, or what stands at that address; ready before the template is.
  template <class T> Asset<T> Need(std::string_view address) {
    if (auto entry = FindEntry(typeid(T), address)) return Asset<T>::Of(std::static_pointer_cast<T>(entry), std::string(address));
    Asset<T> asset = load().template Need<T>(address);
    if (asset.status() == AssetStatus::Invalid) Fail(asset.failure());
    return asset;
  }
  /// The same, but none and no mistake when this file has no such entry.
  template <class T> Asset<T> Entry(std::string_view name) {
    auto entry = FindEntry(typeid(T), name);
    return entry ? Asset<T>::Of(std::static_pointer_cast<T>(entry), std::string(name)) : Asset<T>();
  }
  /// Replaces `$gap` and its like by their values.
  virtual std::string Resolve(std::string_view text) = 0;

  // For those who read entries.
  /// Mistakes from here on belong to that line.
  virtual void AtLine(int number) = 0;
  /// Of the object whose member asked for the entry; −1 in a file of its own, which knows no objects.
  virtual int place() const = 0;
  /// For a component that the entry adds later: it can refer to no object.
  virtual Setter ReadMember(const ClassInfo& info, const TemplateMember& member) = 0;

 protected:
  virtual AssetLoad& load() = 0;
  virtual std::shared_ptr<void> FindEntry(std::type_index type, std::string_view name) = 0;
};

/// A function for members of type T, as one for any member.
template <class T, class F> MemberSetter SetterFor(F set) {
  return [set = std::move(set)](void* member, const BuiltObjects& built) { set(*static_cast<T*>(member), built); };
}

/// How a member of type T is read from text: gives a function that sets it in a copy, or an empty one after a mistake.
/// The general form takes whatever FromText can read.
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
