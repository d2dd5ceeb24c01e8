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
  /// Reads a value, and gives whether it differs from the present one. Without `store` it only checks the bytes.
  std::function<bool(NetObject&, ByteReader&, bool store)> read;
};

enum class NetCallKind { Command, ToAll, ToOne };

/// Identifies an operation of a class.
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
  /// Reads all arguments and calls the operation.
  std::function<void(NetObject&, ByteReader&)> run;
  std::function<std::string(ByteReader&)> tell;                 // writes the arguments for the log
  std::function<void(uint32_t seed, ByteWriter&)> writeSample;  // writes random arguments, for tests
};

/// The synchronised variables and the calls of a class, beginning with those of base classes. Messages name them by their index.
struct NetClass {
  std::string name;
  std::vector<NetVariable> variables;  // at most 64
  std::vector<NetCall> calls;
  std::string form;  // describes them all, so that client and server can compare theirs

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
  /// All messages, sorted by their names. Each is sent with its index as its number.
  static const std::vector<NetMessage>& Messages();
  static std::vector<const NetClass*> Classes();
  /// If two programs have the same number, their classes and messages are the same.
  static uint32_t Version();
  /// For tests: writes and reads random values of all messages and calls, and names those that come back differently.
  static std::string Disagreeing();
};
