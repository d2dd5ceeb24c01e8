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
  float syncInterval = 0.1f;  // seconds between two looks at what changed; may change at any time

  const NetClass& netClass() const;
  /// The same on the server and on all clients; 0 while it isn't spawned.
  uint32_t netId() const { return m_netId; }
  /// On a client: whether its commands are this client's to send.
  bool IsLocalPlayers() const { return m_isLocal; }
  /// On the server: whose commands it takes; none for the server's own.
  NetConnection* owner() const { return m_owner.Get(); }
  /// Whether this is the server's own copy: one process may hold those of both sides.
  bool IsServers() const { return bool(m_server); }
  /// The object of that id on the same side; none for an unknown one.
  NetObject* Beside(uint32_t netId) const;
  /// All that are spawned on the same side, in the order of their spawning.
  std::vector<NetObject*> AllBeside() const;

  /// Calls an operation on the server; only the owner's calls count.
  template <class C, class R, class... P, class... A> void Command(R (C::*operation)(P...), const A&... arguments) {
    SendCommand(OperationKey(operation), WithArguments<P...>(arguments...));
  }
  /// Calls an operation on all clients that see the object.
  template <class C, class R, class... P, class... A> void ToAll(R (C::*operation)(P...), const A&... arguments) {
    SendCall(OperationKey(operation), WithArguments<P...>(arguments...));
  }
  /// Calls an operation on one client: also one that is meant for all, when a client comes late.
  template <class C, class R, class... P, class... A>
  void ToOne(NetConnection& client, R (C::*operation)(P...), const A&... arguments) {
    SendCall(OperationKey(operation), WithArguments<P...>(arguments...), &client);
  }

 protected:
  /// On a client, when the object is there with its first full state. Comes after OnCreate, unless the object is switched off.
  virtual void OnClientStart() {}
  /// On the client that owns it: after OnClientStart, or when it becomes the owner.
  virtual void OnLocalStart() {}
  /// On a client, before the object goes, whatever ends it.
  virtual void OnNetStop() {}
  /// Who overrides it calls it.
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
  std::string m_template;  // its address
  // On a client.
  Ref<NetClient> m_client;
  bool m_isLocal = false;
  // On the server.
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

/// Synced<T> members, in the order of their bits.
#define SYNCED(...) VH_EACH(VH_SYNCED, __VA_ARGS__)
/// Operations that the owning client calls on the server.
#define COMMANDS(...) VH_EACH(VH_COMMAND, __VA_ARGS__)
/// Operations that the server calls on all clients that see the object.
#define CALLS_TO_ALL(...) VH_EACH(VH_CALL_TO_ALL, __VA_ARGS__)
/// Operations that the server calls on one client.
#define CALLS_TO_ONE(...) VH_EACH(VH_CALL_TO_ONE, __VA_ARGS__)
