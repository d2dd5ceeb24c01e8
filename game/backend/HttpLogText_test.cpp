#include "game/backend/HttpLogText.h"

#include "engine/testing/Testing.h"

TEST(HttpLogText, SecretsAreMaskedEvenInBrokenBodies) {
  EXPECT_EQ(ObfuscateBody(R"({"Password": "a\"b", "Name":"Ada","EntityToken":{"EntityToken":"x","Id":[1]},"Email":null})"),
            R"({"Password": "*******", "Name":"Ada","EntityToken":"*******","Email":null})");
  std::string login =
      R"({"a":{"SessionTicket" : "Z\"Z","EntityToken":{"EntityToken":"Z","b":["Z",{"c":"Z}Z"}]},"Email":"Z"},"d":1})";
  for (size_t length = 0; length <= login.size(); length++)
    EXPECT_EQ(ObfuscateBody(login.substr(0, length)).find('Z'), std::string::npos) << login.substr(0, length);
  EXPECT_EQ(ObfuscateBody(R"({"Keys":["Email"],"x":"y"})"), R"({"Keys":["Email"],"x":"y"})");
  EXPECT_EQ(ObfuscateBody(R"({"ReconnectionData":{"Value":"a@ticket@h:1@r"},"Ticket":"ticket"})"),
            R"({"ReconnectionData":"*******","Ticket":"*******"})");
}

TEST(HttpLogText, RequestsAndAnswers) {
  HttpRequest request{.url = "http://h/Client/X", .headers = {{"x-authorization", "ticket"}, {"Long", std::string(201, 'x')}}};
  request.body = "{}";
  EXPECT_EQ(ToRawString(request), "Request: POST http://h/Client/X HTTP\nx-authorization: *******\nLong: (truncated 200)" +
                                      std::string(200, 'x') + "\n\n{}\n");
  HttpAnswer answer;
  answer.status = 404;
  answer.version = "1.1";
  answer.reason = "Not Found";
  answer.headers = {{"A", std::string(198, 'x')}};
  answer.body = std::string(5001, ' ');
  EXPECT_EQ(ToRawString(answer, "http://h/"),
            "Response HTTP/1.1 404 Not Found - http://h/\n(truncated 200)A: " + std::string(197, 'x') + "\n\n");
}

TEST(HttpLogText, LengthsCountSixteenBitUnits) {
  EXPECT_EQ(WithMaxLength("äöü", 3), "äöü");
  EXPECT_EQ(WithMaxLength("äöü", 2), "(truncated 2)äö");
}
