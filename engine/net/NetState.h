#pragma once
// How an object's synchronised variables are sent. A set of variables is a number with a bit for each, the lowest for the first.
#include "engine/net/NetObject.h"

/// Writes the values of all variables.
void WriteFullState(NetObject& object, ByteWriter& writer);
/// Reads all values, or changes nothing if the bytes are wrong. Gives the variables that have changed.
uint64_t ReadFullState(NetObject& object, ByteReader& reader);

/// Gives the variables that have been set since the last call.
uint64_t TakeDirty(NetObject& object);
/// Writes a set of variables and their values.
void WriteChanges(NetObject& object, uint64_t variables, ByteWriter& writer);
uint64_t ReadChanges(NetObject& object, ByteReader& reader);

void RaiseChanged(NetObject& object, uint64_t variables);
