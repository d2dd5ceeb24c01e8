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

/// Puts a value from a template into one member. The function knows the member's type.
using MemberSetter = std::function<void(void* member, const BuiltObjects&)>;

/// What all members of one type share.
struct MemberType {
  const std::type_info& type;
  /// Reads the value's text once, however many copies are made. After a mistake, which the reader notes, the setter is empty.
  MemberSetter (*read)(std::string_view text, TemplateReader&);
  /// Whether this Ref refers to nobody. The function is null for all other types.
  bool (*isUnset)(const void* member);
};

/// A member that templates set by name.
struct ClassField {
  std::string_view name;
  const MemberType* type;
  const std::type_info* holder;  // the class that declares it
  char Component::*place;        // where the member lies; it needn't be a char
  /// The member itself. Clips write to it and mark the object as changed.
  void* In(Component& component) const;
};

/// What all operations with one argument, or none, and one result share.
struct CallType {
  using Operation = void (Component::*)();  // any operation, whatever its type: `run` casts it back
  const std::type_info& argument;           // void without one
  void (*run)(Component&, Operation, const void* argument);
  /// Makes the argument of a text. When the text doesn't fit it gives null, and `mistake` holds the reason.
  std::shared_ptr<void> (*read)(std::string_view text, std::string& mistake);
  /// Used instead of `read` when the argument is a Ref: then the text names an object.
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
  std::vector<const ClassInfo*> required;  // components that are added to the object beside this one
  std::vector<ClassField> fields;          // those of base classes first
  std::vector<ClassCall> calls;            // those of base classes first; of several with one name the last counts
  std::vector<InjectedMember> injected;    // those of base classes last

  explicit ClassInfo(std::type_index t);
  ClassInfo(const ClassInfo&) = delete;
  ~ClassInfo();

  const ClassField* Field(std::string_view fieldName) const;
  const ClassCall* Call(std::string_view callName) const;
  /// A component that is never woken. It tells which interfaces the class implements.
  Component& Sample() const;
  /// Whether a component of that class will do where this one is required: it derives from this one, or is ServedBy.
  bool IsServedBy(const ClassInfo& present) const { return servesFor(present.Sample()); }
  bool (*servesFor)(Component&) = nullptr;
  /// The components of this class in their order of creation. Some are null: they have ended.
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
