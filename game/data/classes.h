#pragma once

/// Components and kinds of content of this folder. Once, at the program's start.
void RegisterDataClasses();
