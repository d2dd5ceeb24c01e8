#pragma once
// What is known of net objects' classes and of messages at run time. Made from their descriptions by NetClasses.h.
#include <cstring>
#include <functional>
#include <typeindex>

#include "engine/net/ByteReader.h"

class NetObject;
struct SyncedState;

struct NetVariable {
  std::string name;
  std::function<SyncedState&(NetObject&)> state;
  std::function<void(NetObject&, ByteWriter&)> write;
  /// Gives whether it is another value than before. Without `store` it only looks whether the bytes fit.
  std::function<bool(NetObject&, ByteReader&, bool store)> read;
};

enum class NetCallKind { Command, ToAll, ToOne };

/// Identifies an operation of a class; equal for equal member pointers.
struct OperationKey {
  unsigned char bytes[16] = {};
  template <class M> explicit OperationKey(M operation) {
    static_assert(sizeof operation <= sizeof bytes);
    std::memcpy(bytes, &operation, sizeof operation);
  }
  bool operator==(const OperationKey& other) const { return std::memcmp(bytes, other.bytes, sizeof bytes) == 0; }
};

struct NetCall {
  std::string name;
  NetCallKind kind;
  OperationKey key;
  /// Reads all arguments, then calls.
  std::function<void(NetObject&, ByteReader&)> run;
  std::function<std::string(ByteReader&)> tell;                 // the arguments as text
  std::function<void(uint32_t seed, ByteWriter&)> writeSample;  // made-up arguments
};

/// A class's synchronised variables and calls; the bases' first. Their places are their numbers on the wire.
struct NetClass {
  std::string name;
  std::vector<NetVariable> variables;  // at most 64
  std::vector<NetCall> calls;
  std::string form;  // what both sides must agree on

  const NetCall* Find(const OperationKey& key) const;
  int NumberOf(const NetCall& call) const { return int(&call - calls.data()); }
};

struct NetMessage {
  std::string name;
  std::type_index type;
  std::string form;
  std::function<std::string(ByteReader&)> tell;
  std::function<void(uint32_t seed, ByteWriter&)> writeSample;
};

/// All that may travel between client and server. Each folder registers its own in its classes.cpp, before any connection.
class NetRegistry {
 public:
  static void Add(std::type_index type, NetClass netClass);
  static void Add(NetMessage message);
  /// Throws for a class or message that nobody registered.
  static const NetClass& ClassOf(std::type_index type);
  static uint32_t NumberOf(std::type_index message);
  /// In the order of their numbers, which is that of their names.
  static const std::vector<NetMessage>& Messages();
  static std::vector<const NetClass*> Classes();
  /// Differs when any class or message does.
  static uint32_t Version();
  /// Writes and reads made-up values of all messages and calls; names those whose reader and writer disagree. For tests.
  static std::string Disagreeing();
};
