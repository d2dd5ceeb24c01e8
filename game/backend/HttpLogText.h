#pragma once
// How requests and answers look in the log: shortened, and without secrets.
#include "engine/base/JsonValue.h"
#include "engine/net/Http.h"

std::string ToRawString(const HttpRequest& request);
std::string ToRawString(const HttpAnswer& answer, const std::string& url);

/// A header's value, or a mask when it is a credential.
std::string Obfuscate(std::string_view name, const std::string& value);
/// Masks members of that kind in a JSON text, also in one that is cut or broken.
std::string ObfuscateBody(std::string body);
/// Masks whatever the request and its credentials keep secret, wherever the text repeats it.
std::string ObfuscateEcho(std::string text, const Json& request, const std::vector<HttpHeader>& credentials = {});
/// Counts 16-bit units.
std::string WithMaxLength(const std::string& value, size_t maxLength);
