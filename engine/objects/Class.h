#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/base/Injected.h"

class Component;
class Object;
class TemplateReader;
struct BuiltObjects;

/// Puts one value from a template into a new component.
using Setter = std::function<void(Component&, const BuiltObjects&)>;

/// The same for a single member, whose type the function knows.
using MemberSetter = std::function<void(void* member, const BuiltObjects&)>;

/// What all members of one type share.
struct MemberType {
  const std::type_info& type;
  /// Reads the text once; mistakes go to the reader, and the setter is empty then.
  MemberSetter (*read)(std::string_view text, TemplateReader&);
  /// Whether it refers to nobody; null when it is no Ref.
  bool (*isUnset)(const void* member);
};

/// A member that templates set by name.
struct ClassField {
  std::string_view name;
  const MemberType* type;
  const std::type_info* holder;  // the class that declares it
  char Component::*place;        // no char: only where the member is
  /// The member itself. Clips write to it and mark the object as changed.
  void* In(Component& component) const;
};

/// What all operations with one argument, or none, and one result share.
struct CallType {
  using Operation = void (Component::*)();  // the bits of any: `run` knows the true type
  const std::type_info& argument;           // void without one
  void (*run)(Component&, Operation, const void* argument);
  /// The argument from its text; none when the text doesn't fit, with the reason in `mistake`.
  std::shared_ptr<void> (*read)(std::string_view text, std::string& mistake);
  /// Instead of `read` when the argument is a Ref: the text is an object's name then.
  std::shared_ptr<void> (*fromObject)(Object& object);
};

/// An operation that templates, animation events and timelines call by name, with no argument or one.
struct ClassCall {
  std::string_view name;
  const CallType* type;
  CallType::Operation operation;
  void Run(Component& component, const void* argument) const { type->run(component, operation, argument); }
};

/// What is known of a component's class at run time; made from its description by RegisterClasses (Classes.h).
struct ClassInfo {
  std::string name;
  std::type_index type;
  int order = 0;
  bool single = false;
  bool updates = false;
  bool lateUpdates = false;
  Component* (*make)() = nullptr;
  std::vector<const ClassInfo*> required;  // neighbours that come with it
  std::vector<ClassField> fields;          // the bases' first
  std::vector<ClassCall> calls;            // the same; of equal names the last counts
  std::vector<InjectedMember> injected;    // its own first

  explicit ClassInfo(std::type_index t);
  ClassInfo(const ClassInfo&) = delete;
  ~ClassInfo();

  const ClassField* Field(std::string_view fieldName) const;
  const ClassCall* Call(std::string_view callName) const;
  /// Never woken; tells which interfaces the class implements.
  Component& Sample() const;
  /// Whether a component of that class will do where this one is required: it derives from this one, or is ServedBy.
  bool IsServedBy(const ClassInfo& present) const { return servesFor(present.Sample()); }
  bool (*servesFor)(Component&) = nullptr;
  /// The living components of this class in their order of creation; none where one has ended.
  const std::vector<Component*>& living() const { return m_living; }

 private:
  friend class Object;
  friend struct Walk;
  void Enter(Component& component) const;
  void Leave(Component& component) const;

  mutable std::unique_ptr<Component> m_sample;
  mutable std::vector<Component*> m_living;
  mutable size_t m_gone = 0;
};

/// The classes that templates name and Add<T>() makes. Each folder registers its own in its classes.cpp.
class ClassRegistry {
 public:
  static const ClassInfo* Find(std::string_view name);
  static const ClassInfo* Find(std::type_index type);
  /// Throws for a class that nobody registered.
  static const ClassInfo& Of(std::type_index type);
  static const std::vector<std::unique_ptr<ClassInfo>>& All();
  /// Throws when another class is called so.
  static ClassInfo& Add(std::string name, std::type_index type);
};
