// Solid things in two tones, for materials of their own.
#include "solid"
