#pragma once

/// Registers this folder's components, so that templates can name them.
void RegisterAppClasses();
/// Registers the components, messages and backends of the whole client.
void RegisterAllClasses();
