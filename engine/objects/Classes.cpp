/*
 * Appends fields and calls to the ClassInfo in ordinary functions, compiled once.
 */
#include "engine/objects/Classes.h"

void ClassCollector::AddField(const ClassField& field) { info.fields.push_back(field); }
void ClassCollector::AddCall(const ClassCall& call) { info.calls.push_back(call); }
