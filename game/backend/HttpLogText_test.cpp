#include "game/backend/HttpLogText.h"

#include "engine/testing/Testing.h"

TEST(HttpLogText, SecretsAreMaskedEvenInBrokenBodies) {
  EXPECT_EQ(ObfuscateBody(R"({"Password": "a\"b", "Name":"Ada","EntityToken":{"EntityToken":"x","Id":[1]},"Email":null})"),
            R"({"Password": "*******", "Name":"Ada","EntityToken":"*******","Email":null})");
  for (std::string cut : {R"({"SessionTicket":"abc)", R"({"SessionTicket":"abc\)", R"({"a":{"SessionTicket" : {"b":"abc")"})
    EXPECT_EQ(ObfuscateBody(cut).find("abc"), std::string::npos) << cut;
  EXPECT_EQ(ObfuscateBody(R"({"Keys":["Email"],"x":"y"})"), R"({"Keys":["Email"],"x":"y"})");
  EXPECT_EQ(ObfuscateBody(R"({"Password")"), R"({"Password")");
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
