#pragma once
#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"

/// A reference to a template whose root carries a component of class T. The handle that LoadAssetAsync gives keeps the
/// template loaded; copies live on without it.
template <class T> struct ComponentReference : AssetRef<TemplateData> {
  Template LoadAssetAsync() const { return Assets().Load<TemplateData>(address); }
  /// None when it cannot be loaded or has no T; the reason is logged.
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
