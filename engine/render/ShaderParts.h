#pragma once
#include <functional>
#include <map>
#include <string>

/// What shaders may #include without any file: "canvas", "screen" and "recolour".
std::map<std::string, std::string, std::less<>> BuiltInShaderParts();
