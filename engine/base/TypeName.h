#pragma once
#include <string>
#include <typeinfo>

/// The class's name as it stands in the code, for messages.
std::string TypeName(const std::type_info& type);
template <class T> std::string TypeName() { return TypeName(typeid(T)); }
