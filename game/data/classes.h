#pragma once

/// Registers this folder's components and kinds of content. The program calls this once.
void RegisterDataClasses();
