/*
 * Converts dates and lengths of time between ticks, calendar parts and text, and between UTC and
 * local time. Both parsers take a text apart with PieceReader; dates then pass through
 * DateTime::Of, which refuses days and times that don't exist. Zone changes ask the one shared
 * WallClock, which also gives the current time and can be fixed to chosen values. The JSON
 * functions at the end rely on the same Parse and Text.
 */
#include "engine/base/Dates.h"

#include <algorithm>
#include <chrono>
#include <ctime>
#include <fmt/format.h>
#include <memory>
#include <unicode/smpdtfmt.h>

#include "engine/base/JsonRead.h"
#include "engine/base/Text.h"

namespace {
// This is a whole number of days, 719,162, so parts() can divide it by 86400 without a remainder.
constexpr int64_t secondsToUnix = 62'135'596'800;  // seconds from the year 1 to 1970
constexpr int64_t perSecond = TimeSpan::perSecond;

/// Reads a text from its beginning, piece by piece. When one doesn't fit, `failed` is set, and stays so.
struct PieceReader {
  std::string_view rest;
  bool failed = false;

  // A failure gives 0 and leaves `rest` alone, so callers can read on and test `failed` once at
  // the end.
  int Digits(size_t count) {
    std::string_view digits = rest.substr(0, count);
    if (digits.size() < count || digits.find_first_not_of("0123456789") != digits.npos) {
      failed = true;
      return 0;
    }
    rest.remove_prefix(count);
    return *ParseNumber<int>(digits);
  }
  // For optional characters: a mismatch isn't a failure here, while Need() makes it one.
  bool Skip(std::string_view anyOf) {
    if (rest.empty() || anyOf.find(rest[0]) == anyOf.npos) return false;
    rest.remove_prefix(1);
    return true;
  }
  void Need(std::string_view anyOf) { failed |= !Skip(anyOf); }
  /// Reads the digits after the point, in steps of 100 ns. Further digits are ignored.
  int Fraction() {
    int fraction = 0, unit = int(perSecond);
    if (!Skip(".,")) return 0;
    failed |= rest.empty() || rest[0] < '0' || rest[0] > '9';
    // The unit is divided before use, so ".5" adds 5 * 1,000,000. From the eighth digit on it is
    // 0, and further digits add nothing.
    for (; !rest.empty() && rest[0] >= '0' && rest[0] <= '9'; rest.remove_prefix(1)) fraction += (rest[0] - '0') * (unit /= 10);
    return fraction;
  }
};
}  // namespace

std::string TimeSpan::Text() const {
  // calculated from the parts, as the smallest TimeSpan has no positive counterpart
  auto size = [](int64_t part) { return part < 0 ? -part : part; };
  std::string text = ticks < 0 ? "-" : "";
  if (days()) text += std::to_string(size(days())) + ".";
  text += fmt::format("{:02}:{:02}:{:02}", size(hours()), size(minutes()), size(seconds()));
  // The remainder has the sign of the ticks, so its size is taken before it is written with seven
  // digits.
  if (int64_t fraction = size(ticks % perSecond)) text += fmt::format(".{:07}", fraction);
  return text;
}

std::optional<TimeSpan> TimeSpan::Parse(std::string_view text) {
  PieceReader pieces{Trim(text)};
  bool negative = pieces.Skip("-");
  int64_t days = 0;
  // A point before the first colon ends the days, as in "1.02:03:04". In "00:00:01.5" the colon
  // comes first, so that point is left for Fraction().
  if (size_t dot = pieces.rest.find_first_of(".:"); dot != text.npos && pieces.rest[dot] == '.') {
    std::optional<uint32_t> read = ParseNumber<uint32_t>(pieces.rest.substr(0, dot));
    if (!read) return {};
    days = *read;
    pieces.rest.remove_prefix(dot + 1);
  }
  int hours = pieces.Digits(2);
  pieces.Need(":");
  int minutes = pieces.Digits(2);
  int seconds = pieces.Skip(":") ? pieces.Digits(2) : 0;
  int fraction = pieces.Fraction();
  if (pieces.failed || !pieces.rest.empty() || hours > 23 || minutes > 59 || seconds > 59) return {};
  // The days are multiplied as a TimeSpan, whose operators saturate; plain integers would overflow
  // for a large count of days.
  TimeSpan span = TimeSpan{days * 86400} * perSecond + TimeSpan{(hours * 3600 + minutes * 60 + seconds) * perSecond + fraction};
  return negative ? -span : span;
}

std::optional<DateTime> DateTime::Of(const Parts& parts, Kind kind) {
  using namespace std::chrono;
  year_month_day day{year(parts.year), month(unsigned(parts.month)), std::chrono::day(unsigned(parts.day))};
  auto within = [](int value, int end) { return value >= 0 && value < end; };
  // Limiting the year to 1 to 9999 keeps the ticks between 0 and lastTick.
  if (!day.ok() || parts.year < 1 || parts.year > 9999 || !within(parts.hour, 24) || !within(parts.minute, 60) ||
      !within(parts.second, 60) || !within(parts.fraction, int(perSecond)))
    return {};
  // Days before 1970 count as negative; the added seconds bring 0001-01-01 to exactly 0.
  int64_t seconds = int64_t(sys_days(day).time_since_epoch().count()) * 86400 + secondsToUnix;
  seconds += parts.hour * 3600 + parts.minute * 60 + parts.second;
  return DateTime(seconds * perSecond + parts.fraction, kind);
}

DateTime DateTime::FromUnixSeconds(int64_t seconds) {
  // The sum goes through operator+, so seconds far outside the calendar end at its first or last
  // date.
  return DateTime(secondsToUnix * perSecond, Kind::Utc) + TimeSpan{seconds} * perSecond;
}

DateTime::Parts DateTime::parts() const {
  using namespace std::chrono;
  int64_t seconds = m_ticks / perSecond;
  // Uses the ticks as they stand, so a local date gives local parts. They don't go below 0, so the
  // division rounds down to the day's start.
  year_month_day day{sys_days(days(seconds / 86400 - secondsToUnix / 86400))};
  int rest = int(seconds % 86400);
  // A rest of 35,000 seconds gives 9 hours, 583 % 60 = 43 minutes and 20 seconds.
  return {int(day.year()), int(unsigned(day.month())), int(unsigned(day.day())), rest / 3600, rest / 60 % 60,
          rest % 60,       int(m_ticks % perSecond)};
}

DateTime DateTime::operator+(TimeSpan span) const {
  // The addition saturates first, as an overflow would happen before the clamp could limit it.
  return DateTime(std::clamp<int64_t>(SaturateAdd(m_ticks, span.ticks), 0, lastTick), m_kind);
}

DateTime DateTime::ToUtc() const {
  // The two end dates keep their ticks whatever their kind; shifting them would make them ordinary
  // dates.
  if (m_kind == Kind::Utc || m_ticks == 0 || m_ticks == lastTick) return DateTime(m_ticks, Kind::Utc);
  DateTime utc(m_ticks, Kind::Utc);
  // ZoneAt needs a UTC moment, which isn't known yet, so the local ticks serve as a first guess
  // and the zone is looked up again at the corrected moment. In Central Europe on 2024-03-31,
  // local 01:30 first finds +2 hours; the second lookup, at 23:30 UTC the day before, finds +1 and
  // gives 00:30 UTC.
  TimeSpan nearly = Clock().ZoneAt(utc);
  return utc - Clock().ZoneAt(utc - nearly);
}

DateTime DateTime::ToLocal() const {
  if (m_kind == Kind::Local || m_ticks == 0 || m_ticks == lastTick) return DateTime(m_ticks, Kind::Local);
  DateTime local = *this + Clock().ZoneAt(*this);
  // The sum above still has the kind of this date, so the result is built anew as local.
  return DateTime(local.m_ticks, Kind::Local);
}

namespace {
/// Reads other forms of dates that some servers send. They are always in UTC.
std::optional<DateTime> ParseWritten(std::string_view text) {
  std::string written(Trim(text));
  // The form with AM or PM comes before the one with 24 hours, and a form counts only if it uses
  // up the whole text. The month stands first, so "17/05/2024" fits none.
  for (const char* form : {"%a, %d %b %Y %H:%M:%S GMT", "%m/%d/%Y %I:%M:%S %p", "%m/%d/%Y %H:%M:%S"}) {
    tm at{};
    const char* end = strptime(written.c_str(), form, &at);
    // The C structure counts years from 1900 and months from 0.
    if (end && !*end) return DateTime::Of({at.tm_year + 1900, at.tm_mon + 1, at.tm_mday, at.tm_hour, at.tm_min, at.tm_sec, 0});
  }
  return {};
}
}  // namespace

std::optional<DateTime> DateTime::Parse(std::string_view text) {
  if (text.find('/') != text.npos || text.find(", ") != text.npos) return ParseWritten(text);
  PieceReader pieces{Trim(text)};
  Parts parts;
  parts.year = pieces.Digits(4);
  // The dashes go together: after a first one the second is required, so "2024-0517" fails.
  bool dashes = pieces.Skip("-");
  parts.month = pieces.Digits(2);
  if (dashes) pieces.Need("-");
  parts.day = pieces.Digits(2);
  if (pieces.Skip("T ")) {
    parts.hour = pieces.Digits(2);
    pieces.Need(":");
    parts.minute = pieces.Digits(2);
    if (pieces.Skip(":")) parts.second = pieces.Digits(2);
    parts.fraction = pieces.Fraction();
  }
  std::optional<DateTime> date = Of(parts);
  // Tested only now, because failed pieces read as 0 and don't stop the reading.
  if (pieces.failed || !date) return {};
  if (pieces.rest.empty() || pieces.rest == "Z") return date;

  bool behind = pieces.rest[0] == '-';
  pieces.Need("+-");
  int minutes = pieces.Digits(2) * 60;
  // The colon is optional, so "+02:00" and "+0200" mean the same.
  pieces.Skip(":");
  minutes += pieces.Digits(2);
  if (pieces.failed || !pieces.rest.empty() || minutes > 24 * 60) return {};
  if (*date == min || *date == max) return date->ToLocal();
  // A zone that is ahead has the earlier UTC time, so its minutes are subtracted: 09:41 at -03:30
  // becomes 13:41 + (-0:30), which is 13:11 UTC.
  return (*date - TimeSpan::Minutes(behind ? -minutes : minutes)).ToLocal();
}

std::string DateTime::Text() const {
  Parts at = parts();
  std::string text = fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}.{:07}", at.year, at.month, at.day, at.hour, at.minute,
                                 at.second, at.fraction);
  if (m_kind == Kind::Utc) return text + "Z";
  // The end dates don't shift in ToUtc(), so as local dates they show +00:00.
  int64_t minutes = (m_ticks - ToUtc().m_ticks) / perSecond / 60;
  return text + fmt::format("{}{:02}:{:02}", minutes < 0 ? '-' : '+', std::abs(minutes) / 60, std::abs(minutes) % 60);
}

std::string DateTime::CompactText() const {
  Parts at = ToUtc().parts();
  return fmt::format("{:04}{:02}{:02}T{:02}:{:02}:{:02}Z", at.year, at.month, at.day, at.hour, at.minute, at.second);
}

std::string DateTime::DeviceText(std::string_view fields) const {
  UErrorCode error = U_ZERO_ERROR;
  icu::UnicodeString skeleton = icu::UnicodeString::fromUTF8({fields.data(), int32_t(fields.size())}), text;
  std::unique_ptr<icu::DateFormat> format(icu::DateFormat::createInstanceForSkeleton(skeleton, error));
  if (U_FAILURE(error)) return Text();
  format->setTimeZone(*icu::TimeZone::getGMT());  // ToLocal() has already added the time zone
  // ICU wants milliseconds since 1970: the ticks are divided by 10,000, then moved from the year
  // 1.
  format->format(double(ToLocal().m_ticks / (perSecond / 1000) - secondsToUnix * 1000), text);
  std::string result;
  return text.toUTF8String(result);
}

WallClock& Clock() {
  // Created at the first call, which C++ makes sure happens once even with several threads.
  static WallClock clock;
  return clock;
}

DateTime WallClock::Now() const {
  // The atomic is read once into a copy, so a Reset() on another thread can't slip in between the
  // test and the use.
  if (int64_t set = m_now; set != notSet) return DateTime(set, DateTime::Kind::Utc);
  auto sinceUnix = std::chrono::system_clock::now().time_since_epoch();
  auto ticks = std::chrono::duration_cast<std::chrono::duration<int64_t, std::ratio<1, perSecond>>>(sinceUnix).count();
  return DateTime(secondsToUnix * perSecond + ticks, DateTime::Kind::Utc);
}

TimeSpan WallClock::ZoneAt(const DateTime& utc) const {
  if (int64_t set = m_zone; set != notSet) return {set};
  time_t seconds = utc.ticks() / perSecond - secondsToUnix;
  tm local{};
  // Fills a structure of its own, as localtime would share one between threads.
  localtime_r(&seconds, &local);
  return TimeSpan::Seconds(double(local.tm_gmtoff));
}

namespace {
template <class T> void ReadDated(JsonReader& reader, const Json& json, std::string_view expected, T& out) {
  std::optional<T> read = json.IsText() ? T::Parse(*json.text()) : std::nullopt;
  // A value that can't be read leaves `out` unchanged, so a record keeps its default.
  if (read)
    out = *read;
  else
    reader.Expected(expected, json);
}
}  // namespace

void ReadValue(JsonReader& reader, const Json& json, DateTime& out) { ReadDated(reader, json, "a date", out); }
void ReadValue(JsonReader& reader, const Json& json, TimeSpan& out) { ReadDated(reader, json, "a length of time", out); }
Json WriteValue(const JsonChoices&, const DateTime& in) { return in.Text(); }
Json WriteValue(const JsonChoices&, const TimeSpan& in) { return in.Text(); }
