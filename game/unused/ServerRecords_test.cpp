#include "game/unused/ServerRecords.h"

#include "engine/base/Json.h"
#include "engine/testing/Testing.h"

TEST(ServerRecords, ATicketsAnswerIsWrittenAsTheMatchmakerDoes) {
  ValidateTicketResponse answer;
  answer.PlayerId = "ann";
  answer.isCompetitiveMatch = true;
  answer.PlayersInfo.emplace_back().Fame = 1500;
  std::string text = WriteJson(answer).Text();
  EXPECT_EQ(
      text,
      R"({"PlayerId":"ann","RoomId":"","RoomEmptySlots":0,"isCompetitiveMatch":true,"PlayersInfo":[{"DisplayName":"",)"
      R"("PlayerId":"","SerializedSkin":"","SerializedOutfit":"","ArenaLevel":0,"Fame":1500,"IsBot":false,"TutorialStep":0,)"
      R"("AbleToIgnoreBots":false}],"ArenaId":""})");
}
