#include "core/log/eventLog.h"

#include <syslog.h>

#include <array>
#include <cerrno>
#include <cstdarg>
#include <mutex>
#include <string>

#include "core/log/blackBox.h"
#include "core/log/formatText.h"
#include "core/log/maintenanceReport.h"
#include "platform/tasks/mutex.h"

namespace {

constexpr int COMMON_ERROR_LEVEL = 4;
constexpr size_t FORMATTED_CHARACTERS = 253;
constexpr size_t SYSLOG_CHARACTERS = 889;

// The last formatted events, for whoever opens a core dump.
class RecentEvents {
public:
    void add(const std::string& text) {
        std::lock_guard lock(m_mutex);
        m_texts[m_next] = text;
        m_next = (m_next + 1) % m_texts.size();
    }

private:
    Mutex m_mutex;
    std::array<std::string, 500> m_texts;
    size_t m_next = 0;
};

__attribute__((format(printf, 2, 0))) void logFormatted(LogLevel level, const char* format, va_list values,
                                                        int argument = 0) {
    std::string text = formatTextList(format, values);
    if (text.size() > FORMATTED_CHARACTERS)
        text.resize(FORMATTED_CHARACTERS);

    static auto& recentEvents = *new RecentEvents;  // tasks still log while the process ends
    recentEvents.add(text);
    logEvent(text, static_cast<int>(level), argument);
}

}  // namespace

void logForwardToMoam(std::string_view text, int level, int argument) {
    MaintReportMsg report{.level = level, .errorCode = errno, .argument = argument};
    setReportText(report, text);
    sendMaintenanceReport(report, stREPORTTEXT);
}

void logEvent(std::string_view text, int level, int argument) {
    logForwardToMoam(text, level, argument);
    BlackBoxLog(level, text, argument);
}

void logEventLevel4(std::string_view text, int argument) {
    logEvent(text, COMMON_ERROR_LEVEL, argument);
}

void logEventNoArg(std::string_view text, int level) {
    logEvent(text, level, 0);
}

void logEventText(std::string_view text, int level) {
    MaintReportMsg report{.level = level};
    setReportText(report, text);
    sendMaintenanceReport(report, stREPORTPLAIN);
    BlackBoxLog(level, report.text, 0);
}

void logStartupEvent(std::string_view text, int level, int argument) {
    logForwardToMoam(text, level, argument);
    BlackBoxStartupLog(level, text, argument);
}

void logEventf(int level, int argument, const char* format, ...) {
    va_list values;
    va_start(values, format);
    logFormatted(static_cast<LogLevel>(level), format, values, argument);
    va_end(values);
}

void logCritical(const char* format, ...) {
    va_list values;
    va_start(values, format);
    logFormatted(LogLevel::critical, format, values);
    va_end(values);
}

void logFailure(const char* format, ...) {
    va_list values;
    va_start(values, format);
    logFormatted(LogLevel::failure, format, values);
    va_end(values);
}

void logWarning(const char* format, ...) {
    va_list values;
    va_start(values, format);
    logFormatted(LogLevel::warning, format, values);
    va_end(values);
}

void logNotice(const char* format, ...) {
    va_list values;
    va_start(values, format);
    logFormatted(LogLevel::notice, format, values);
    va_end(values);
}

void logInfo(const char* format, ...) {
    va_list values;
    va_start(values, format);
    logFormatted(LogLevel::info, format, values);
    va_end(values);
}

void logDebug(const char* format, ...) {
    va_list values;
    va_start(values, format);
    logFormatted(LogLevel::debug, format, values);
    va_end(values);
}

void logAt(LogLevel level, const char* format, ...) {
    va_list values;
    va_start(values, format);
    logFormatted(level, format, values);
    va_end(values);
}

void logToSyslog(const char* text) {
    const std::string_view message = text ? text : "ReBootIPT:  REBOOTING !!!";
    syslog(LOG_USER | LOG_NOTICE, "%.*s", static_cast<int>(std::min(message.size(), SYSLOG_CHARACTERS)),
           message.data());
}
