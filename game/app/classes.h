#pragma once

/// Makes this folder's components known to templates.
void RegisterAppClasses();
/// Those of all parts of the client, its messages and its backends.
void RegisterAllClasses();
