#pragma once
// The synchronised variables of an object on the wire. In sets of variables the first one declared has bit 1.
#include "engine/net/NetObject.h"

/// All values, in the order of declaration.
void WriteFullState(NetObject& object, ByteWriter& writer);
/// Stores them all or, when the bytes don't fit, none. Gives those with another value than before.
uint64_t ReadFullState(NetObject& object, ByteReader& reader);

/// The variables that were set since the last call.
uint64_t TakeDirty(NetObject& object);
/// The set as 64 bits, then its values.
void WriteChanges(NetObject& object, uint64_t variables, ByteWriter& writer);
uint64_t ReadChanges(NetObject& object, ByteReader& reader);

void RaiseChanged(NetObject& object, uint64_t variables);
