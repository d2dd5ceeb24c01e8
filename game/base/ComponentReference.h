#pragma once
#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"

/// An address of a template whose root has a component of class T. The template stays loaded as long as somebody keeps the handle
/// that LoadAssetAsync() gives; its copies don't need it any more.
template <class T> struct ComponentReference : AssetRef<TemplateData> {
  Template LoadAssetAsync() const { return Assets().Load<TemplateData>(address); }
  /// Makes a copy of the template. Empty if it can't be loaded or has no T; the log says why.
  static Task<Ref<T>> InstantiateAsync(ComponentReference reference, Ref<Object> parent, Placement placement = {}) {
    Template source = reference.LoadAssetAsync();
    co_await source.Loaded();
    if (!source) {
      ReportFailure(std::make_exception_ptr(std::runtime_error(source.failure())), reference.address);
      co_return Ref<T>();
    }
    Ref<Object> copy = TheWorld().Instantiate(source, parent.Get(), {}, placement);
    co_return Ref<T>(copy ? copy->Get<T>() : nullptr);
  }
};
template <class T> std::string FromText(std::string_view text, ComponentReference<T>& out) {
  out.address = text;
  return {};
}
