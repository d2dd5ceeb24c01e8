#pragma once
// Dates in steps of 100 ns, from year 1 to 9999. Nothing overflows: adding and converting stop at the ends.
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

/// A length of time, also below zero.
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
  constexpr double TotalHours() const { return TotalSeconds() / 3600; }
  constexpr double TotalDays() const { return TotalSeconds() / 86400; }
  /// The parts as they are written, each below zero in a span below zero.
  constexpr int days() const { return int(ticks / perSecond / 86400); }
  constexpr int hours() const { return int(ticks / perSecond / 3600 % 24); }
  constexpr int minutes() const { return int(ticks / perSecond / 60 % 60); }
  constexpr int seconds() const { return int(ticks / perSecond % 60); }

  /// 1.02:03:04.5000000; days and fraction only where there are any.
  std::string Text() const;
  static std::optional<TimeSpan> Parse(std::string_view text);

  constexpr auto operator<=>(const TimeSpan&) const = default;
  constexpr TimeSpan operator+(TimeSpan other) const { return {SaturateAdd(ticks, other.ticks)}; }
  constexpr TimeSpan operator-(TimeSpan other) const { return {SaturateSubtract(ticks, other.ticks)}; }
  constexpr TimeSpan operator-() const { return TimeSpan{} - *this; }
  constexpr TimeSpan operator*(int64_t count) const { return {SaturateMultiply(ticks, count)}; }
};

/// A moment, told in UTC or in the device's zone. Compared and subtracted as moments, whatever their kinds.
class DateTime {
 public:
  enum class Kind : uint8_t { Utc, Local };
  struct Parts {
    int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;
    int fraction = 0;  // 100 ns each
  };
  /// "Never" and "not started": both stay themselves in every zone.
  static const DateTime min, max;

  constexpr DateTime() = default;
  /// None for a day or a time that doesn't exist.
  static std::optional<DateTime> Of(const Parts& parts, Kind kind = Kind::Utc);
  static DateTime FromUnixSeconds(int64_t seconds);

  /// ISO 8601, also without dashes in the date. No zone means UTC; any other zone but Z gives local time.
  static std::optional<DateTime> Parse(std::string_view text);
  /// 2024-05-17T09:41:07.0312000Z, or the zone's difference in place of the Z.
  std::string Text() const;
  /// 20240517T09:41:07Z
  std::string CompactText() const;
  /// In the words and the order of the device's language, and its zone: "yMMMM" gives "May 2024", "yMdjms" date and time.
  std::string DeviceText(std::string_view fields) const;

  Kind kind() const { return m_kind; }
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
  int64_t m_ticks = 0;  // since the year 1 began, in the zone of its kind
  Kind m_kind = Kind::Utc;
};
inline constexpr DateTime DateTime::min{0, DateTime::Kind::Utc};
inline constexpr DateTime DateTime::max{DateTime::lastTick, DateTime::Kind::Utc};

/// The device's date and zone; it may jump, so never measure with it. From any thread.
class WallClock {
 public:
  DateTime Now() const;  // in UTC
  DateTime LocalNow() const { return Now().ToLocal(); }
  /// What local time is ahead of UTC at that moment.
  TimeSpan ZoneAt(const DateTime& utc) const;

  /// For tests: stops the clock there, and fixes the zone, until Reset().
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
