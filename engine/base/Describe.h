#pragma once
// A class lists its members once, and everybody reads this list: templates, the injector, JSON, tables, messages, checks.
//
//   struct Move {
//     int id = 0;  std::string label;
//     DESCRIBE(Move, Nothing, FIELDS(id, label))
//   };
//
// Who reads the list is a visitor: derive it from `Visitor` below, and give it those functions that it needs of Base<B>(),
// Field(name, &C::member), Inject(name, &C::member) and Call(name, &C::Operation).
#include <string_view>
#include <type_traits>

#define VH_PARENS ()
#define VH_EXPAND(...) VH_EXPAND4(VH_EXPAND4(VH_EXPAND4(VH_EXPAND4(__VA_ARGS__))))
#define VH_EXPAND4(...) VH_EXPAND3(VH_EXPAND3(VH_EXPAND3(VH_EXPAND3(__VA_ARGS__))))
#define VH_EXPAND3(...) VH_EXPAND2(VH_EXPAND2(VH_EXPAND2(VH_EXPAND2(__VA_ARGS__))))
#define VH_EXPAND2(...) VH_EXPAND1(VH_EXPAND1(VH_EXPAND1(VH_EXPAND1(__VA_ARGS__))))
#define VH_EXPAND1(...) __VA_ARGS__
#define VH_EACH(macro, ...) __VA_OPT__(VH_EXPAND(VH_EACH_STEP(macro, __VA_ARGS__)))
#define VH_EACH_STEP(macro, first, ...) macro(first) __VA_OPT__(VH_EACH_AGAIN VH_PARENS(macro, __VA_ARGS__))
#define VH_EACH_AGAIN() VH_EACH_STEP

#define VH_FIELD(x) v.Field(#x, &Self::x);
#define VH_INJECT(x) v.Inject(#x, &Self::x);
#define VH_CALL(x) v.Call(#x, &Self::x);

/// Members that templates, JSON and tables may set.
#define FIELDS(...) VH_EACH(VH_FIELD, __VA_ARGS__)
/// A member that is called differently in the data.
#define NAMED(member, name) v.Field(name, &Self::member);
/// Members that the injector sets. Each is a Ref to an interface.
#define INJECTED(...) VH_EACH(VH_INJECT, __VA_ARGS__)
/// Operations that templates, animation events and timelines may call. They take one argument or none.
#define CALLS(...) VH_EACH(VH_CALL, __VA_ARGS__)

/// The base of classes without a described base.
struct Nothing {
  template <class V> static void Describe(V&) {}
};

#define DESCRIBE(Class, ParentClass, ...)         \
 public:                                          \
  using Self = Class;                             \
  using Parent = ParentClass;                     \
  template <class V> static void Describe(V& v) { \
    v.template Base<ParentClass>();               \
    __VA_ARGS__                                   \
  }

/// Visits the members of base classes first. Whatever a derived visitor has no function for is ignored.
template <class Derived> struct Visitor {
  template <class B> void Base() { B::Describe(static_cast<Derived&>(*this)); }
  void Field(const char*, ...) {}  // no templates, as these would be compiled anew for each member
  void Inject(const char*, ...) {}
  void Call(const char*, ...) {}
};

template <class T>
concept Described = requires {
  typename T::Self;
}
&&std::is_same_v<typename T::Self, T>;

template <class F> struct FieldWalk {
  F& visit;
  template <class B> void Base() { B::Describe(*this); }
  template <class M> void Field(const char* name, M member) { visit(name, member); }
  void Inject(const char*, ...) {}
  void Call(const char*, ...) {}
};
/// Calls visit(name, pointer to member) for each field, beginning with those of base classes.
template <class T, class F> void EachField(F&& visit) {
  FieldWalk<std::remove_reference_t<F>> walk{visit};
  T::Describe(walk);
}

template <class E> struct EnumName {
  std::string_view name;
  E value;
};

#define VH_ENUM_ITEM(x) {#x, x},
/// Gives an enumeration's values names that can be written and read. It stands beside the enumeration, outside of any class.
#define ENUM(E, ...)                                                             \
  inline auto& EnumNames(const E*) {                                             \
    using enum E;                                                                \
    static constexpr EnumName<E> names[] = {VH_EACH(VH_ENUM_ITEM, __VA_ARGS__)}; \
    return names;                                                                \
  }

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires(const E* e) {
  EnumNames(e);
};

/// The name of a value. Empty for a number that has none.
template <NamedEnum E> std::string_view NameOf(E value) {
  for (const EnumName<E>& entry : EnumNames(static_cast<const E*>(nullptr)))
    if (entry.value == value) return entry.name;
  return {};
}
