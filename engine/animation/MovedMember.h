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
  /// None when the object has no such member.
  MovedMember(Object& object, std::string_view member);

  explicit operator bool() const { return m_write && m_owner.Live(); }
  Vec4 Read() const { return m_read(*this); }
  void Write(const Vec4& value) const { m_write(*this, value); }
  /// Goes from one value to the next without any between.
  bool steps() const { return m_steps; }

 private:
  friend struct MemberAccess;
  Object* m_object = nullptr;
  void* m_field = nullptr;
  Key m_owner;  // the object or the component
  Vec4 (*m_read)(const MovedMember&) = nullptr;
  void (*m_write)(const MovedMember&, const Vec4&) = nullptr;
  bool m_steps = false;
};

/// Whether that object of a template has such a member.
bool CanMove(const TemplateReader& reader, int place, std::string_view member);

/// Where the objects that a clip names may be: below the one that plays it, or, for a timeline, also below each object
/// above that, and then anywhere in the world.
enum class Reach { Tree, World };
/// By name or path. Inactive ones too.
Object* FindMoved(Object& player, std::string_view path, Reach reach);
