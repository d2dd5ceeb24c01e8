/*
 * Checks dates and lengths of time as text, at the ends of their range, across zones and within
 * JSON. The tests share the global clock: the fixture sets its zone to two hours ahead of UTC, so
 * results don't depend on the device, and resets it afterwards.
 */
#include "engine/base/Dates.h"

#include "engine/base/Json.h"
#include "engine/testing/Testing.h"

namespace {
struct DatesTest : testing::Test {
  DatesTest() { Clock().SetZone(TimeSpan::Hours(2)); }
  ~DatesTest() { Clock().Reset(); }
  // value() throws for a text that can't be read, so a wrong test date fails loudly.
  static DateTime At(const char* text) { return DateTime::Parse(text).value(); }
};
struct Stamp {
  DateTime at = DateTime::max;
  TimeSpan period;
  DESCRIBE(Stamp, Nothing, FIELDS(at, period))
};
}  // namespace

TEST_F(DatesTest, TextsBothWays) {
  struct Case {
    const char *text, *expected;
  };
  // The case with -03:30 is 13:11:07 in UTC and 15:11:07 in the fixture's zone, and its last two
  // digits are dropped. The first date stays the same in spite of its +05:00.
  for (auto [text, expected] : std::vector<Case>{{"2024-05-17T09:41:07.0312Z", "2024-05-17T09:41:07.0312000Z"},
                                                 {"2024-02-29T00:00:00", "2024-02-29T00:00:00.0000000Z"},
                                                 {"2024-05-17", "2024-05-17T00:00:00.0000000Z"},
                                                 {"20240517T09:41:07Z", "2024-05-17T09:41:07.0000000Z"},
                                                 {"2024-05-17T09:41:07.123456789-03:30", "2024-05-17T15:11:07.1234567+02:00"},
                                                 {"Tue, 07 May 2024 09:41:07 GMT", "2024-05-07T09:41:07.0000000Z"},
                                                 {"05/17/2024 09:41:07", "2024-05-17T09:41:07.0000000Z"},
                                                 {"5/7/2024 9:41:07 PM", "2024-05-07T21:41:07.0000000Z"},
                                                 {"0001-01-01T00:00:00+05:00", "0001-01-01T00:00:00.0000000+00:00"},
                                                 {"9999-12-31T23:59:59.9999999", "9999-12-31T23:59:59.9999999Z"}})
    EXPECT_EQ(At(text).Text(), expected);
  // Among these are a 29 February in a common year, hour 24, a point without digits, an unfinished
  // zone, dates with the day first and the year 0.
  for (const char* bad : {"", "2023-02-29", "2024-05-17T24:00:00Z", "2024-05-17T09:41:07.Z", "2024-05-17T09:41:07 +",
                          "17.05.2024", "17/05/2024", "Tue, ", "2024-05-17T09:41:07Zx", "0000-01-01"})
    EXPECT_FALSE(DateTime::Parse(bad)) << bad;
  EXPECT_EQ(At("2024-05-17T09:41:07+02:00").CompactText(), "20240517T07:41:07Z");
  // At two hours ahead this moment is already 01:00 on 1 June.
  EXPECT_EQ(At("2024-05-31T23:00:00Z").DeviceText("yMMMM"), "June 2024");
}

TEST_F(DatesTest, EndsStayThemselves) {
  TimeSpan day = TimeSpan::Days(1);
  EXPECT_EQ(DateTime::max + day, DateTime::max);
  EXPECT_EQ(DateTime::min - day, DateTime::min);
  EXPECT_EQ(DateTime::min.ToLocal(), DateTime::min);
  EXPECT_EQ(DateTime::max.ToLocal().ToUtc(), DateTime::max);
  EXPECT_EQ(DateTime(), DateTime::min);
  EXPECT_EQ(TimeSpan::Max() + day, TimeSpan::Max());
  Clock().SetZone(TimeSpan::Hours(-2));
  // Two hours earlier would lie before the year 1, so the local date is limited to tick 0, which
  // ToUtc() then leaves alone.
  EXPECT_EQ((DateTime::min + TimeSpan{1}).ToLocal().ToUtc(), DateTime::min);  // limited, so nothing overflows
  // The whole range is about 3,652,059 days, which still fits a TimeSpan.
  EXPECT_GT(DateTime::max - DateTime::min, TimeSpan::Days(3'000'000));
}

TEST_F(DatesTest, MomentsCompareAcrossZones) {
  DateTime utc = At("2024-05-17T09:00:00Z"), local = At("2024-05-17T11:00:00+02:00");
  EXPECT_EQ(utc, local);
  EXPECT_EQ(local.parts().hour, 11);
  // Mixes the kinds on purpose: the subtraction brings both sides to UTC, so the zone cancels out.
  EXPECT_EQ(local + TimeSpan::Minutes(90) - utc, TimeSpan::Minutes(90));
  Clock().Set(utc);
  Clock().Advance(TimeSpan::Seconds(1));
  EXPECT_EQ(Clock().LocalNow().Text(), "2024-05-17T11:00:01.0000000+02:00");
  EXPECT_EQ(DateTime::FromUnixSeconds(1715936400), utc);
}

TEST_F(DatesTest, TheDevicesZoneWithItsClockChange) {
  // Drops the fixture's fixed zone, so that ZoneAt asks the system.
  Clock().Reset();
  setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
  // localtime_r needn't look at TZ by itself, so the change is announced here and again after the
  // removal.
  tzset();
  DateTime before = At("2024-03-31T00:30:00Z"), after = At("2024-03-31T01:30:00Z");
  EXPECT_EQ(before.ToLocal().parts().hour, 1);
  EXPECT_EQ(after.ToLocal().parts().hour, 3);
  // The local hours 1 and 3 lie two apart, but only one hour passes, as the clocks skip one at
  // 01:00 UTC.
  EXPECT_EQ(after.ToLocal() - before.ToLocal(), TimeSpan::Hours(1));
  unsetenv("TZ");
  tzset();
}

TEST_F(DatesTest, SpansAndRecords) {
  // The last text is INT64_MAX ticks, the longest span there is. The third shows that the sign is
  // kept without days.
  for (std::string text : {"1.02:03:04", "00:00:00", "-00:30:00.5000000", "10675199.02:48:05.4775807"})
    EXPECT_EQ(TimeSpan::Parse(text).value().Text(), text);
  for (const char* bad : {"", "5", "25:00:00", "1.2.3", "00:60"}) EXPECT_FALSE(TimeSpan::Parse(bad)) << bad;
  Stamp stamp;
  EXPECT_EQ(ReadJson(R"({"at": "soon", "period": "08:00:00"})", stamp).Text(), "at: expected a date, found a text");
  // The unreadable date has left `at` at its default, while the period after it was still read.
  EXPECT_EQ(WriteJson(stamp).Text(), R"({"at":"9999-12-31T23:59:59.9999999Z","period":"08:00:00"})");
}
