#include "game/backend/HttpLogText.h"

#include <algorithm>
#include <array>

#include "engine/base/Text.h"

namespace {
constexpr size_t maxBodyLogLength = 5000;
constexpr size_t maxHeaderLogLength = 200;
constexpr std::string_view mask = "*******";
constexpr std::array secretHeaders = {"X-Authorization", "X-EntityToken", "X-SecretKey", "Authorization"};
constexpr std::array secretMembers = {"Password",        "SessionTicket",   "EntityToken",    "Email",
                                      "AndroidDeviceId", "GoogleEmail",     "ServerAuthCode", "CustomId",
                                      "ReceiptJson",     "Signature",       "ReceiptData",  // receipts are worth money
                                      "Ticket",          "ReconnectionData"};

/// Finds the end of the JSON value that begins here. In an incomplete text this may be the text's end.
size_t EndOfValue(std::string_view text, size_t place) {
  int depth = 0;
  bool inText = false;
  for (; place < text.size(); place++) {
    char c = text[place];
    if (inText) {
      if (c == '\\') place++;
      if (c == '"') inText = false;
    } else if (c == '"') {
      inText = true;
    } else if (c == '{' || c == '[') {
      depth++;
    } else if (c == '}' || c == ']' || c == ',') {
      if (depth == 0) return place;
      if (c != ',') depth--;
    }
  }
  return text.size();
}

void MaskMember(std::string& body, std::string_view quotedName) {
  for (size_t place = body.find(quotedName); place != body.npos; place = body.find(quotedName, place)) {
    place = body.find_first_not_of(blanks, place + quotedName.size());
    if (place == body.npos || body[place] != ':') continue;
    place = std::min(body.find_first_not_of(blanks, place + 1), body.size());
    size_t end = EndOfValue(body, place);
    if (body.compare(place, end - place, "null") != 0) body.replace(place, end - place, '"' + std::string(mask) + '"');
  }
}

std::string BodyText(const std::string& body) {
  if (Trim(body).empty()) return {};
  return WithMaxLength(ObfuscateBody(body), maxBodyLogLength) + "\n";
}
}  // namespace

std::string ToRawString(const HttpRequest& request) {
  std::string text = "Request: POST " + request.url + " HTTP\n";
  for (auto& [name, value] : request.headers)
    text += name + ": " + WithMaxLength(Obfuscate(name, value), maxHeaderLogLength) + "\n";
  return text + "\n" + BodyText(request.body);
}

std::string ToRawString(const HttpAnswer& answer, const std::string& url) {
  std::string text = "Response HTTP/" + answer.version + " " + std::to_string(answer.status) + " " + answer.reason + " - " + url;
  for (auto& [name, value] : answer.headers)
    text += "\n" + WithMaxLength(name + ": " + Obfuscate(name, value), maxHeaderLogLength);
  return text + "\n\n" + BodyText(answer.body);
}

std::string Obfuscate(std::string_view name, const std::string& value) {
  bool secret = std::ranges::any_of(secretHeaders, [&](auto header) { return Iequals(header, name); });
  return secret ? std::string(mask) : value;
}

std::string ObfuscateBody(std::string body) {
  for (auto member : secretMembers) MaskMember(body, '"' + std::string(member) + '"');
  return body;
}

std::string ObfuscateEcho(std::string text, const Json& request, const std::vector<HttpHeader>& credentials) {
  for (auto& [name, value] : credentials)
    if (!value.empty()) text = Replace(text, value, mask);
  for (auto member : secretMembers)
    if (const std::string* secret = request[member].text(); secret && !secret->empty()) text = Replace(text, *secret, mask);
  return text;
}

std::string WithMaxLength(const std::string& value, size_t maxLength) {
  if (value.size() <= maxLength) return value;  // a text never has more UTF-16 units than bytes
  std::u16string units = ToUtf16(value);
  if (units.size() <= maxLength) return value;
  return "(truncated " + std::to_string(maxLength) + ")" + FromUtf16(units.substr(0, maxLength));
}
