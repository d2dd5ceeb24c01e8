#pragma once
// Dates from the year 1 to 9999, in steps of 100 ns. What would lie outside becomes the first or the last date.
#include <atomic>
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Number.h"

class Json;
class JsonReader;
struct JsonChoices;

/// A length of time. It may be negative.
struct TimeSpan {
  static constexpr int64_t perSecond = 10'000'000;
  int64_t ticks = 0;

  static constexpr TimeSpan Seconds(double count) { return {Saturate<int64_t>(count * double(perSecond))}; }
  static constexpr TimeSpan Minutes(double count) { return Seconds(count * 60); }
  static constexpr TimeSpan Hours(double count) { return Seconds(count * 3600); }
  static constexpr TimeSpan Days(double count) { return Seconds(count * 86400); }
  static constexpr TimeSpan Max() { return {INT64_MAX}; }

  constexpr double TotalSeconds() const { return double(ticks) / double(perSecond); }
  constexpr double TotalMinutes() const { return TotalSeconds() / 60; }
  /// The parts of the written form. In a negative length of time all of them are negative.
  constexpr int days() const { return int(ticks / perSecond / 86400); }
  constexpr int hours() const { return int(ticks / perSecond / 3600 % 24); }
  constexpr int minutes() const { return int(ticks / perSecond / 60 % 60); }
  constexpr int seconds() const { return int(ticks / perSecond % 60); }

  /// Writes "1.02:03:04.5000000", or only "02:03:04" without days and fractions of a second.
  std::string Text() const;
  static std::optional<TimeSpan> Parse(std::string_view text);

  constexpr auto operator<=>(const TimeSpan&) const = default;
  constexpr TimeSpan operator+(TimeSpan other) const { return {SaturateAdd(ticks, other.ticks)}; }
  constexpr TimeSpan operator-(TimeSpan other) const { return {SaturateSubtract(ticks, other.ticks)}; }
  constexpr TimeSpan operator-() const { return TimeSpan{} - *this; }
  constexpr TimeSpan operator*(int64_t count) const { return {SaturateMultiply(ticks, count)}; }
};

/// A moment, written in UTC or in the device's time zone. Two moments can be compared and subtracted whatever their zones are.
class DateTime {
 public:
  enum class Kind : uint8_t { Utc, Local };
  struct Parts {
    int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;
    int fraction = 0;  // in steps of 100 ns
  };
  /// Stand for "never" and "not started". Changing the zone doesn't change them.
  static const DateTime min, max;

  constexpr DateTime() = default;
  /// Nothing for a day or a time that doesn't exist.
  static std::optional<DateTime> Of(const Parts& parts, Kind kind = Kind::Utc);
  static DateTime FromUnixSeconds(int64_t seconds);

  /// Reads ISO 8601, also without dashes in the date. Without a zone the text means UTC. A zone other than Z gives local time.
  static std::optional<DateTime> Parse(std::string_view text);
  /// Writes "2024-05-17T09:41:07.0312000Z". Local time has its difference to UTC in place of the Z.
  std::string Text() const;
  /// Writes "20240517T09:41:07Z".
  std::string CompactText() const;
  /// Writes it for the player, in the device's language and zone: "yMMMM" gives "May 2024", "yMdjms" gives date and time.
  std::string DeviceText(std::string_view fields) const;

  int64_t ticks() const { return m_ticks; }
  Parts parts() const;
  DateTime ToUtc() const;
  DateTime ToLocal() const;

  DateTime operator+(TimeSpan span) const;
  DateTime operator-(TimeSpan span) const { return *this + -span; }
  TimeSpan operator-(const DateTime& other) const { return {ToUtc().m_ticks - other.ToUtc().m_ticks}; }
  std::strong_ordering operator<=>(const DateTime& other) const { return ToUtc().m_ticks <=> other.ToUtc().m_ticks; }
  bool operator==(const DateTime& other) const { return (*this <=> other) == 0; }

 private:
  friend class WallClock;
  static constexpr int64_t lastTick = 3'155'378'975'999'999'999;
  constexpr DateTime(int64_t ticks, Kind kind) : m_ticks(ticks), m_kind(kind) {}
  int64_t m_ticks = 0;  // steps of 100 ns since the year 1 began, in UTC or local time
  Kind m_kind = Kind::Utc;
};
inline constexpr DateTime DateTime::min{0, DateTime::Kind::Utc};
inline constexpr DateTime DateTime::max{DateTime::lastTick, DateTime::Kind::Utc};

/// The device's date and time zone, for any thread. Players can change the date, so don't measure time with it.
class WallClock {
 public:
  DateTime Now() const;  // in UTC
  DateTime LocalNow() const { return Now().ToLocal(); }
  /// How much later local clocks are than UTC at that moment.
  TimeSpan ZoneAt(const DateTime& utc) const;

  /// For tests: until Reset() it is always this moment, and the zone doesn't change.
  void Set(const DateTime& now) { m_now = now.ToUtc().m_ticks; }
  void SetZone(TimeSpan ahead) { m_zone = ahead.ticks; }
  void Advance(TimeSpan span) { Set(Now() + span); }
  void Reset() { m_now = m_zone = notSet; }

 private:
  static constexpr int64_t notSet = INT64_MIN;
  std::atomic<int64_t> m_now = notSet;
  std::atomic<int64_t> m_zone = notSet;
};
WallClock& Clock();

void ReadValue(JsonReader& reader, const Json& json, DateTime& out);
void ReadValue(JsonReader& reader, const Json& json, TimeSpan& out);
Json WriteValue(const JsonChoices& choices, const DateTime& in);
Json WriteValue(const JsonChoices& choices, const TimeSpan& in);
