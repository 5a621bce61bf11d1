#include "application/53xx/phone/display/serverClock.h"

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <utility>

#include "application/53xx/phone/phoneDelegates.h"
#include "core/log/eventLog.h"
#include "core/log/logTime.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/backup.h"
#include "core/messages/to/topLine.h"
#include "core/text/widenedText.h"
#include "manager/data/dspgTimeSetterConfiged.h"
#include "manager/data/setting.h"
#include "platform/board/phoneClock.h"

namespace {

constexpr uint16_t HOURS_24 = 0x01, DAY_FIRST = 0x04, YEAR_FIRST = 0x0C, TIME_KNOWN = 0x80;
constexpr std::time_t MINUTE = 60, DAY = 24 * 60 * MINUTE;
constexpr size_t TEXT_LENGTH = 16;

int64_t steadyMilliseconds() {
    return std::chrono::steady_clock::now().time_since_epoch() / 1ms;
}

// The phone counts the server's local time as if it were UTC.
std::tm calendarOf(std::time_t time) {
    std::tm calendar{};
    ::gmtime_r(&time, &calendar);
    return calendar;
}

std::string formatted(std::time_t time, const char* format) {
    const std::tm calendar = calendarOf(time);
    char text[TEXT_LENGTH + 1];
    return {text, std::strftime(text, sizeof text, format, &calendar)};
}

bool hasYearFirst(uint16_t format) {
    return (format & YEAR_FIRST) == YEAR_FIRST;
}

}  // namespace

std::optional<std::time_t> readServerTime(OctetReader& octets) {
    using namespace std::chrono;
    const auto [hour, minute, second, dayOfMonth, monthOfYear, yearOfCentury] = octets.array<6>();
    const year_month_day date{year(2000 + yearOfCentury), month(monthOfYear), day(dayOfMonth)};
    if (octets.failed() || !date.ok() || yearOfCentury > 99 || hour > 23 || minute > 59 || second > 59)
        return std::nullopt;
    return system_clock::to_time_t(sys_days(date) + hours(hour) + minutes(minute) + seconds(second));
}

CallTime callTimeOf(std::time_t time, uint16_t format) {
    const char* twelveHours = calendarOf(time).tm_hour < 12 ? "%l:%Mam " : "%l:%Mpm ";
    const char* date = hasYearFirst(format) ? "%y/%m/%d" : format & DAY_FIRST ? "%e/%m/%y" : "%_m/%d/%y";
    return {format, widened(formatted(time, format & HOURS_24 ? "%H:%M   " : twelveHours) + formatted(time, date))};
}

ServerClock& serverClock() {
    static ServerClock clock;
    return clock;
}

std::optional<std::time_t> ServerClock::GetServerTime() const {
    if (m_format == 0)
        return std::nullopt;
    return (steadyMilliseconds() + m_offsetFromSteadyClock) / 1000;
}

CallTime ServerClock::now() const {
    const auto time = GetServerTime();
    return time ? callTimeOf(*time, m_format) : CallTime{.text = std::u16string(TEXT_LENGTH, u' ')};
}

// The names of the months are English regardless of the locale.
std::string ServerClock::formatDisplayTime() const {
    constexpr const char* MONTHS[] = {"Jan", "Feb", "Mar", "Apr", "May", "Jun",
                                      "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};
    const auto time = GetServerTime();
    return time ? MONTHS[calendarOf(*time).tm_mon] + formatted(*time, " %e %H:%M:%S") : UNKNOWN_LOG_TIME;
}

void ServerClock::DcpE0msg(OctetView element) {
    constexpr uint8_t LENGTH = 7;
    constexpr std::time_t TOLERANCE = 2;
    OctetReader octets(element);
    const uint8_t length = octets.u8(), format = octets.u8();
    const auto time = readServerTime(octets);
    if (length != LENGTH || !time)
        return;
    m_offsetFromSteadyClock = *time * 1000 - steadyMilliseconds();
    m_format = format | TIME_KNOWN;
    if (!IsSystemTimeSet() || std::abs(phoneTime() - *time) >= TOLERANCE)
        setTOD(*time);
    SendDateTimeToTopLine();
    const bool restoreRuns = setting<eDATA_LASTRETRIEVAL>() == 1;
    if (!restoreRuns && (*time / DAY != m_dayOfCallLog || m_format != setting<eDATA_NVTDFORMAT>()))
        SendDateTimeToCallLog();
}

void ServerClock::setTOD(std::time_t time) {
    if (CDspgTimeSetterConfiged::instance().SetTime(calendarOf(time)) != 0)
        return logFailure("CCallMgr::setTOD() : SetTime () failed");
    logInfo("CCallMgr::setTOD() : System Date-Time Set to QX Time");
    if (!std::exchange(m_phoneClockIsSet, true))
        sendToTask(TASK_BACKUPRESTORE, CLOCK_FIRST_SET);
    VPNNotifyTimeChanged();
}

void ServerClock::timeOfDayTick() {
    const auto time = GetServerTime();
    if (!time || *time / MINUTE == m_shown / MINUTE)
        return;
    if (*time / DAY != m_shown / DAY)
        SendDateTimeToCallLog();
    SendDateTimeToTopLine();
}

// The top line has no room for the year.
void ServerClock::SendDateTimeToTopLine() {
    constexpr size_t FIRST_DATE_FIELD = 8, LAST_DATE_FIELD = 13, FIELD_LENGTH = 3;
    const auto time = GetServerTime();
    if (!time)
        return;
    m_shown = *time;
    std::u16string text = callTimeOf(*time, m_format).text;
    text.replace(hasYearFirst(m_format) ? FIRST_DATE_FIELD : LAST_DATE_FIELD, FIELD_LENGTH, FIELD_LENGTH, u' ');
    sendToTask(TASK_TOPLINE, TOP_LINE_DATE, {text});
}

void ServerClock::SendDateTimeToCallLog() {
    const auto time = GetServerTime();
    if (!time)
        return;
    m_dayOfCallLog = *time / DAY;
    sendToTask(TASK_CALLLOG, CALL_LOG_DATE);
    if (m_format != setting<eDATA_NVTDFORMAT>())
        setSetting<eDATA_NVTDFORMAT>(m_format);
}

void ServerClock::reset() {
    m_format = 0;
    m_dayOfCallLog = 0;
}
