/*
 * Declares plain records of whole numbers that start at 0, and an enum of battle sizes; the
 * DESCRIBE and ENUM lists repeat the members by name, so a new member has to be added there too.
 */
#pragma once
// Tables that only the game's servers use. The client doesn't load them.
#include "engine/base/Describe.h"

struct FameDef {
  int FameMax = 0, IntervalMin = 0, IntervalMax = 0;
  int MinWaitTimeForBots = 0, MaxWaitTimeForBots = 0;
  int BotMinLose = 0, BotMaxLose = 0, BotMinWin = 0, BotMaxWin = 0;
  int PlayerMinLose = 0, PlayerMaxLose = 0, PlayerMinWin = 0, PlayerMaxWin = 0;
  DESCRIBE(FameDef, Nothing,
           FIELDS(FameMax, IntervalMin, IntervalMax, MinWaitTimeForBots, MaxWaitTimeForBots, BotMinLose, BotMaxLose, BotMinWin,
                  BotMaxWin, PlayerMinLose, PlayerMaxLose, PlayerMinWin, PlayerMaxWin))
};

struct AbuseAvoidanceDef {
  int highestLevel = 0;
  int minFame = 0;
  DESCRIBE(AbuseAvoidanceDef, Nothing, FIELDS(highestLevel, minFame))
};

struct TeamSizePenaltyPointsLimit {
  int teamSize = 0;
  int pointsLimit = 0;
  DESCRIBE(TeamSizePenaltyPointsLimit, Nothing, FIELDS(teamSize, pointsLimit))
};

// Counting starts at 1, so TwoVSTwo is 2 and ThreeVSThree is 3, and 0 is no mode.
enum class GameMode { OneVSOne = 1, TwoVSTwo, ThreeVSThree };
ENUM(GameMode, OneVSOne, TwoVSTwo, ThreeVSThree)
