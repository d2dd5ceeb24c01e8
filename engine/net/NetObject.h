#pragma once
#include "engine/net/NetClass.h"
#include "engine/net/Synced.h"
#include "engine/net/Wire.h"
#include "engine/objects/Component.h"

class NetClient;
class NetConnection;
class NetServer;

/// An object that exists on a server and on the clients that see it, made from the same template on each.
///
///   class Player : public NetObject {
///    public:
///     Synced<int> monstersAlive{-1};
///     void Use(int skill);                      // runs on the server: player.Command(&Player::Use, 2)
///     void Show(std::string text);              // runs on all who see it: player.ToAll(&Player::Show, "Hello")
///     COMPONENT(Player, NetObject, SYNCED(monstersAlive) COMMANDS(Use) CALLS_TO_ALL(Show))
///   };
///
/// Registered by RegisterNetObjects<Player>(), see NetClasses.h.
class NetObject : public Component {
 public:
  static constexpr bool single = true;
  float syncInterval = 0.1f;  // how many seconds pass before changes are sent again

  const NetClass& netClass() const;
  /// Identifies the object on the server and on all clients. 0 if it hasn't been spawned.
  uint32_t netId() const { return m_netId; }
  /// On a client: whether this client may send it commands.
  bool IsLocalPlayers() const { return m_isLocal; }
  /// On the server: the client that may send it commands. Null if none may.
  NetConnection* owner() const { return m_owner.Get(); }
  /// Whether this is the server's copy. A process may have the copies of both sides.
  bool IsServers() const { return bool(m_server); }
  /// Finds another object of the same side by its id. Null if there is none.
  NetObject* Beside(uint32_t netId) const;
  /// All objects of the same side, beginning with the one that was spawned first.
  std::vector<NetObject*> AllBeside() const;

  /// Calls an operation on the server. This works only for the client that owns the object.
  template <class C, class R, class... P, class... A> void Command(R (C::*operation)(P...), const A&... arguments) {
    SendCommand(OperationKey(operation), WithArguments<P...>(arguments...));
  }
  /// Calls an operation on all clients that see the object.
  template <class C, class R, class... P, class... A> void ToAll(R (C::*operation)(P...), const A&... arguments) {
    SendCall(OperationKey(operation), WithArguments<P...>(arguments...));
  }
  /// Calls an operation on one client. It can also be one that is meant for all, if this client has come late.
  template <class C, class R, class... P, class... A>
  void ToOne(NetConnection& client, R (C::*operation)(P...), const A&... arguments) {
    SendCall(OperationKey(operation), WithArguments<P...>(arguments...), &client);
  }

 protected:
  /// Called on a client when all variables have their first values. OnCreate comes before, unless the object is switched off.
  virtual void OnClientStart() {}
  /// Called on the client that owns the object, after OnClientStart or when it becomes the owner.
  virtual void OnLocalStart() {}
  /// Called on a client before the object is gone, for whatever reason.
  virtual void OnNetStop() {}
  /// Classes that override it must call it.
  void OnDestroy() override;

 private:
  friend class NetClient;
  friend class NetServer;

  template <class... P, class... A> static Bytes WithArguments(const A&... arguments) {
    ByteWriter writer;
    writer.Write<std::decay_t<P>...>(arguments...);
    return writer.Take();
  }
  void SendCommand(const OperationKey& operation, const Bytes& arguments);
  void SendCall(const OperationKey& operation, const Bytes& arguments, NetConnection* to = nullptr);
  void StopOnClient();

  mutable const NetClass* m_netClass = nullptr;
  uint32_t m_netId = 0;
  std::string m_template;  // the template's address
  // Set only on a client.
  Ref<NetClient> m_client;
  bool m_isLocal = false;
  // Set only on the server.
  Ref<NetServer> m_server;
  Ref<NetConnection> m_owner;

  COMPONENT(NetObject, Component, FIELDS(syncInterval))
};

#define VH_NET(kind, x) \
  if constexpr (requires { v.kind(#x, &Self::x); }) v.kind(#x, &Self::x);
#define VH_SYNCED(x) VH_NET(SyncedField, x)
#define VH_COMMAND(x) VH_NET(Command, x)
#define VH_CALL_TO_ALL(x) VH_NET(CallToAll, x)
#define VH_CALL_TO_ONE(x) VH_NET(CallToOne, x)

/// Members of the type Synced<T>. Their order is that of their numbers in messages.
#define SYNCED(...) VH_EACH(VH_SYNCED, __VA_ARGS__)
/// Operations that the owning client calls on the server.
#define COMMANDS(...) VH_EACH(VH_COMMAND, __VA_ARGS__)
/// Operations that the server calls on all clients that see the object.
#define CALLS_TO_ALL(...) VH_EACH(VH_CALL_TO_ALL, __VA_ARGS__)
/// Operations that the server calls on one client.
#define CALLS_TO_ONE(...) VH_EACH(VH_CALL_TO_ONE, __VA_ARGS__)
