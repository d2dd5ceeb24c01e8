#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

class Component;
class Object;
class TemplateReader;
struct BuiltObjects;
struct InjectedMember;

/// Puts one value from a template into a new component.
using Setter = std::function<void(Component&, const BuiltObjects&)>;

/// A member that templates set by name.
struct ClassField {
  std::string name;
  /// Reads the text once; mistakes go to the reader, and the setter is empty then.
  std::function<Setter(std::string_view text, TemplateReader&)> read;
  /// The member itself, for clips: they write to it and mark the object as changed. None for a signal.
  std::type_index type = typeid(void);
  std::function<void*(Component&)> member = {};
};

/// An operation that templates, animation events and timelines call by name, with no argument or one.
struct ClassCall {
  std::string name;
  std::type_index argument;  // void without one
  std::function<void(Component&, const void* argument)> run;
  /// The argument from its text; none when the text doesn't fit, with the reason in `mistake`.
  std::function<std::shared_ptr<void>(std::string_view text, std::string& mistake)> read;
  /// Instead of `read` when the argument is a Ref: the text is an object's name then.
  std::function<std::shared_ptr<void>(Object& object)> fromObject;
};

/// What is known of a component's class at run time; made from its description by RegisterClasses (Classes.h).
struct ClassInfo {
  std::string name;
  std::type_index type;
  int order = 0;
  bool single = false;
  bool updates = false;
  bool lateUpdates = false;
  std::function<Component*()> make;
  std::vector<const ClassInfo*> required;  // neighbours that come with it
  std::vector<ClassField> fields;          // the bases' first
  std::vector<ClassCall> calls;            // the same; of equal names the last counts
  const std::vector<InjectedMember>* injected = nullptr;
  void* (*self)(Component&) = nullptr;  // the object that the injected members are set in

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
