#include "engine/animation/MovedMember.h"

#include "engine/animation/Clip.h"
#include "engine/objects/TemplateReader.h"
#include "engine/objects/World.h"

/// Reads and writes each kind of member as up to four numbers.
struct MemberAccess {
  using Read = Vec4 (*)(const MovedMember&);
  using Write = void (*)(const MovedMember&, const Vec4&);
  struct Way {
    std::string_view name;
    Read read;
    Write write;
    bool steps = false;
    bool rect = false;  // whether only objects on a canvas have it
  };
  struct FieldWay {
    std::type_index type;
    Read read;
    Write write;
    bool steps = false;
  };

  static Vec3 Place(const Object& object) {
    return object.rect() ? Vec3(object.rect()->position(), object.transform.localPosition().z) : object.transform.localPosition();
  }
  static void SetPlace(Object& object, Vec3 place) {
    if (object.rect())
      object.rect()->SetPosition(Vec2(place));
    else
      object.transform.SetLocalPosition(place);
  }
  template <int axis> static Vec4 ReadAxis(const MovedMember& m) { return Vec4(Place(*m.m_object)[axis]); }
  template <int axis> static void WriteAxis(const MovedMember& m, const Vec4& v) {
    Vec3 place = Place(*m.m_object);
    place[axis] = v.x;
    SetPlace(*m.m_object, place);
  }

  template <class T> static T& Field(const MovedMember& m) { return *static_cast<T*>(m.m_field); }
  template <class T> static FieldWay Number(bool steps = false) {
    return {typeid(T), [](const MovedMember& m) { return Vec4(float(Field<T>(m))); },
            [](const MovedMember& m, const Vec4& v) { Set(m, T(v.x)); }, steps};
  }
  template <class T> static void Set(const MovedMember& m, const T& value) {
    if (Field<T>(m) == value) return;
    Field<T>(m) = value;
    m.m_object->MarkChanged(ChangedLook);
  }

  static const Way* Find(std::string_view member);
  static const FieldWay* Find(std::type_index type);
};

const MemberAccess::Way* MemberAccess::Find(std::string_view member) {
  static const Way ways[] = {
      {"pos", [](const MovedMember& m) { return Vec4(Place(*m.m_object), 0); },
       [](const MovedMember& m, const Vec4& v) { SetPlace(*m.m_object, Vec3(v)); }},
      {"x", ReadAxis<0>, WriteAxis<0>},
      {"y", ReadAxis<1>, WriteAxis<1>},
      {"z", ReadAxis<2>, WriteAxis<2>},
      {"size", [](const MovedMember& m) { return Vec4(m.m_object->rect()->sizeDelta(), 0, 0); },
       [](const MovedMember& m, const Vec4& v) { m.m_object->rect()->SetSizeDelta(Vec2(v)); }, false, true},
      {"scale", [](const MovedMember& m) { return Vec4(m.m_object->transform.localScale(), 0); },
       [](const MovedMember& m, const Vec4& v) { m.m_object->transform.SetLocalScale(Vec3(v)); }},
      {"turn", [](const MovedMember& m) { return ToVec4(m.m_object->transform.localRotation()); },
       [](const MovedMember& m, const Vec4& v) { m.m_object->transform.SetLocalRotation(ToQuat(v)); }},
      {"active", [](const MovedMember& m) { return Vec4(m.m_object->activeSelf()); },
       [](const MovedMember& m, const Vec4& v) { m.m_object->SetActive(v.x != 0); }, true},
  };
  auto found = std::ranges::find(ways, member, &Way::name);
  return found == std::end(ways) ? nullptr : found;
}

const MemberAccess::FieldWay* MemberAccess::Find(std::type_index type) {
  static const FieldWay ways[] = {
      Number<float>(),
      Number<int>(),
      Number<bool>(true),
      {typeid(Vec2), [](const MovedMember& m) { return Vec4(Field<Vec2>(m), 0, 0); },
       [](const MovedMember& m, const Vec4& v) { Set(m, Vec2(v)); }},
      {typeid(Vec3), [](const MovedMember& m) { return Vec4(Field<Vec3>(m), 0); },
       [](const MovedMember& m, const Vec4& v) { Set(m, Vec3(v)); }},
      {typeid(Vec4), [](const MovedMember& m) { return Field<Vec4>(m); }, [](const MovedMember& m, const Vec4& v) { Set(m, v); }},
      {typeid(Colour),
       [](const MovedMember& m) {
         const Colour& c = Field<Colour>(m);
         return Vec4(c.r, c.g, c.b, c.a);
       },
       [](const MovedMember& m, const Vec4& v) {
         Set(m, Colour{v.x, v.y, v.z, v.w});
       }},
  };
  auto found = std::ranges::find(ways, type, &FieldWay::type);
  return found == std::end(ways) ? nullptr : found;
}

MovedMember::MovedMember(Object& object, std::string_view member) : m_object(&object) {
  if (const MemberAccess::Way* way = MemberAccess::Find(member)) {
    if (way->rect && !object.rect()) return;
    m_owner = object.key();
    m_read = way->read;
    m_write = way->write;
    m_steps = way->steps;
    return;
  }
  for (Component* component : object.Components()) {
    const ClassField* field = component->classInfo().Field(member);
    const MemberAccess::FieldWay* way = field ? MemberAccess::Find(field->type->type) : nullptr;
    if (!way) continue;
    m_owner = component->key();
    m_field = field->In(*component);
    m_read = way->read;
    m_write = way->write;
    m_steps = way->steps;
    return;
  }
}

bool CanMove(const TemplateReader& reader, int place, std::string_view member) {
  return MemberAccess::Find(member) || reader.HasComponent(place, [member](Component& component) {
    const ClassField* field = ClassRegistry::Of(typeid(component)).Field(member);
    return field && MemberAccess::Find(field->type->type);
  });
}

Object* FindMoved(Object& player, std::string_view path, Reach reach) {
  size_t slash = path.find('/');
  auto inside = [&](Object* found) { return found && slash != path.npos ? found->Child(path.substr(slash + 1)) : found; };
  for (Object* above = &player; above; above = reach == Reach::World ? above->parent() : nullptr)
    if (Object* found = inside(above->Find(path.substr(0, slash)))) return found;
  return reach == Reach::World ? inside(player.world().Named(path.substr(0, slash), true)) : nullptr;
}
