#pragma once

/// Large blocks of memory come in pages of 2 MB from here on, where the system offers that: textures and pictures are there
/// several times sooner without a graphics card. The C library decides it as a program begins, so this one begins anew.
/// First in main, with its arguments.
void UseLargePages(char** arguments);
