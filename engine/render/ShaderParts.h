#pragma once
#include <functional>
#include <map>
#include <string>

/// What shaders may #include without any file: "canvas", "screen", "recolour", "world", "light", "outline" and "solid".
std::map<std::string, std::string, std::less<>> BuiltInShaderParts();
