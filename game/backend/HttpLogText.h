#pragma once
// Prepares requests and answers for the log: shortens them, and removes secrets.
#include "engine/base/JsonValue.h"
#include "engine/net/Http.h"

std::string ToRawString(const HttpRequest& request);
std::string ToRawString(const HttpAnswer& answer, const std::string& url);

/// Gives a header's value, or asterisks if it is a secret.
std::string Obfuscate(std::string_view name, const std::string& value);
/// Replaces secret members in a JSON text, even if the text is incomplete or damaged.
std::string ObfuscateBody(std::string body);
/// Replaces the secrets of the request wherever the answer repeats them.
std::string ObfuscateEcho(std::string text, const Json& request, const std::vector<HttpHeader>& credentials = {});
/// The length is in UTF-16 units.
std::string WithMaxLength(const std::string& value, size_t maxLength);
