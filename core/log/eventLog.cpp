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
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"
#include "platform/tasks/threadSanitizer.h"

namespace {

constexpr size_t FORMATTED_CHARACTERS = 253;
constexpr size_t SYSLOG_CHARACTERS = 889;

// Keeps the last events for developers to find in a core dump. They share one block of memory, since separate strings
// would fragment the heap.
class RecentEvents {
public:
    void add(std::string_view text) {
        const HiddenFromThreadSanitizer hidden;
        std::lock_guard lock(m_mutex);
        m_texts[m_next][text.copy(m_texts[m_next].data(), FORMATTED_CHARACTERS)] = '\0';
        m_next = (m_next + 1) % m_texts.size();
    }

private:
    Mutex m_mutex;
    std::array<std::array<char, FORMATTED_CHARACTERS + 1>, 500> m_texts{};
    size_t m_next = 0;
};

void logForwardToMoam(LogLevel level, std::string_view text) {
    if (logServerWants(level))
        postToMaintenance(REPORT_TEXT, {.level = level, .errorCode = errno, .text = reportText(text)});
}

__attribute__((format(printf, 2, 0))) void logEvent(LogLevel level, const char* format, va_list values) {
    std::string text = formatTextList(format, values);
    if (text.size() > FORMATTED_CHARACTERS)
        text.resize(FORMATTED_CHARACTERS);

    static NeverDestroyed<RecentEvents> recentEvents;
    recentEvents->add(text);
    logForwardToMoam(level, text);
    BlackBoxLog(level, text, 0);
}

}  // namespace

void logStartupEvent(LogLevel level, std::string_view text) {
    logForwardToMoam(level, text);
    BlackBoxStartupLog(level, text, 0);
}

void logCritical(const char* format, ...) {
    va_list values;
    va_start(values, format);
    logEvent(LogLevel::critical, format, values);
    va_end(values);
}

void logFailure(const char* format, ...) {
    va_list values;
    va_start(values, format);
    logEvent(LogLevel::failure, format, values);
    va_end(values);
}

void logWarning(const char* format, ...) {
    va_list values;
    va_start(values, format);
    logEvent(LogLevel::warning, format, values);
    va_end(values);
}

void logNotice(const char* format, ...) {
    va_list values;
    va_start(values, format);
    logEvent(LogLevel::notice, format, values);
    va_end(values);
}

void logInfo(const char* format, ...) {
    va_list values;
    va_start(values, format);
    logEvent(LogLevel::info, format, values);
    va_end(values);
}

void logDebug(const char* format, ...) {
    va_list values;
    va_start(values, format);
    logEvent(LogLevel::debug, format, values);
    va_end(values);
}

void logAt(LogLevel level, const char* format, ...) {
    va_list values;
    va_start(values, format);
    logEvent(level, format, values);
    va_end(values);
}

void logToSyslog(const char* text) {
    const std::string_view message = text ? text : "ReBootIPT:  REBOOTING !!!";
    syslog(LOG_USER | LOG_NOTICE, "%.*s", static_cast<int>(std::min(message.size(), SYSLOG_CHARACTERS)),
           message.data());
}
