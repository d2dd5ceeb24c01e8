#pragma once
// Registers net objects and messages: each folder's classes.cpp calls RegisterNetObjects<Battle, Player>() and
// RegisterNetMessages<JoinMessage>(). It is slow to compile, so include it only there and in tests that have classes of their
// own.
#include "engine/base/TypeName.h"
#include "engine/net/NetClass.h"
#include "engine/net/NetObject.h"
#include "engine/net/WireSample.h"
#include "engine/net/WireText.h"
#include "engine/objects/Classes.h"

/// Describes how a type is sent. The descriptions of both sides must be the same.
template <class T> void AppendForm(std::string& form) {
  if constexpr (std::is_enum_v<T>) {
    AppendForm<typename EnumWire<T>::Type>(form);
    if constexpr (NamedEnum<T>)
      for (auto& entry : EnumNames(static_cast<const T*>(nullptr)))
        form += fmt::format("{}={} ", entry.name, int64_t(entry.value));
  } else if constexpr (Described<T>) {
    form += '{';
    EachField<T>([&]<class S, class M>(const char* name, M S::*) {
      form += name;
      form += ' ';
      AppendForm<M>(form);
    });
    form += '}';
  } else if constexpr (requires { typename T::value_type; }) {
    form += TypeName<T>() + " of ";
    AppendForm<typename T::value_type>(form);
  } else {
    form += TypeName<T>() + " ";
  }
}

/// Fills a NetClass from the description of class C.
template <class C> struct NetCollector : Visitor<NetCollector<C>> {
  NetClass& out;
  explicit NetCollector(NetClass& o) : out(o) {}

  template <class S, class T> void SyncedField(const char* name, Synced<T> S::*member) {
    auto of = [member](NetObject& object) -> Synced<T>& { return static_cast<C&>(object).*member; };
    out.variables.push_back({name, of, [of](NetObject& object, ByteWriter& writer) { writer.Write(of(object).Get()); },
                             [of](NetObject& object, ByteReader& reader, bool store) {
                               T value = reader.Read<T>();
                               Synced<T>& variable = of(object);
                               bool other = !(value == variable.Get());
                               if (store) variable = std::move(value);
                               return other;
                             }});
    out.form += std::string(name) + ":";
    AppendForm<T>(out.form);
  }

  template <class M> void Command(const char* name, M operation) { Add(name, NetCallKind::Command, operation); }
  template <class M> void CallToAll(const char* name, M operation) { Add(name, NetCallKind::ToAll, operation); }
  template <class M> void CallToOne(const char* name, M operation) { Add(name, NetCallKind::ToOne, operation); }

  template <class S, class R, class... P> void Add(const char* name, NetCallKind kind, R (S::*operation)(P...)) {
    using Arguments = std::tuple<std::decay_t<P>...>;
    auto read = [](ByteReader& reader) {
      Arguments arguments;
      std::apply([&](auto&... argument) { reader.Read(argument...); }, arguments);
      return arguments;
    };
    NetCall& call = out.calls.emplace_back(NetCall{name, kind, OperationKey(operation), {}, {}, {}});
    call.run = [read, operation](NetObject& object, ByteReader& reader) {
      std::apply([&](auto&&... argument) { (void)(static_cast<C&>(object).*operation)(std::move(argument)...); }, read(reader));
    };
    call.tell = [read](ByteReader& reader) {
      std::string text;
      std::apply([&](auto&&... argument) { ((AppendText(text, argument), text += ' '), ...); }, read(reader));
      return text;
    };
    call.writeSample = [](uint32_t seed, ByteWriter& writer) {
      SampleSource source(seed);
      Arguments arguments;
      std::apply([&](auto&... argument) { (FillSample(argument, source), ...); }, arguments);
      std::apply([&](auto&... argument) { writer.Write(argument...); }, arguments);
    };
    out.form += fmt::format("{}{}(", name, int(kind));
    (AppendForm<std::decay_t<P>>(out.form), ...);
  }
};

template <std::derived_from<NetObject> C> void RegisterNetObject() {
  RegisterClasses<C>();
  NetClass netClass;
  netClass.name = C::className;
  NetCollector<C> collector(netClass);
  C::Describe(collector);
  NetRegistry::Add(typeid(C), std::move(netClass));
}
template <class... C> void RegisterNetObjects() { (RegisterNetObject<C>(), ...); }

template <Described M> void RegisterNetMessage() {
  NetMessage message{TypeName<M>(), typeid(M), {}, {}, {}};
  AppendForm<M>(message.form);
  message.tell = [](ByteReader& reader) { return WireText(reader.Read<M>()); };
  message.writeSample = [](uint32_t seed, ByteWriter& writer) {
    SampleSource source(seed);
    M sample;
    FillSample(sample, source);
    writer.Write(sample);
  };
  NetRegistry::Add(std::move(message));
}
template <class... M> void RegisterNetMessages() { (RegisterNetMessage<M>(), ...); }
