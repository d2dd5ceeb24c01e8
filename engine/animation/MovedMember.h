#pragma once
#include <string_view>

#include "engine/base/Math.h"
#include "engine/objects/Object.h"

class TemplateReader;

/// A member that clips can move: of the object itself (pos, x, y, z, size, scale, turn, active), or a number, switch,
/// vector or colour of one of its components.
class MovedMember {
 public:
  MovedMember() = default;
  /// Finds the member by its name. Test afterwards whether there is one.
  MovedMember(Object& object, std::string_view member);

  explicit operator bool() const { return m_write && m_owner.Live(); }
  Vec4 Read() const { return m_read(*this); }
  void Write(const Vec4& value) const { m_write(*this, value); }
  /// Whether there is nothing between two values, as with a switch.
  bool steps() const { return m_steps; }

 private:
  friend struct MemberAccess;
  Object* m_object = nullptr;
  void* m_field = nullptr;
  Key m_owner;  // identifies the object or component to which the member belongs
  Vec4 (*m_read)(const MovedMember&) = nullptr;
  void (*m_write)(const MovedMember&, const Vec4&) = nullptr;
  bool m_steps = false;
};

/// Whether an object of a template has a member with this name that clips can move.
bool CanMove(const TemplateReader& reader, int place, std::string_view member);

/// Where a clip may find the objects that it names. Tree: below the one that plays it. World, for timelines: everywhere, first
/// below it and the objects above it.
enum class Reach { Tree, World };
/// Finds an object by its name or path, also an inactive one.
Object* FindMoved(Object& player, std::string_view path, Reach reach);
