#include "core/log/blackBox.h"

#include <array>
#include <atomic>
#include <cstdio>
#include <filesystem>

#include "core/log/formatText.h"
#include "core/log/logTime.h"
#include "core/log/maintenanceReport.h"
#include "core/log/moduleLogger.h"
#include "platform/console/console.h"
#include "platform/files/phonePath.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tables/rowFor.h"

namespace {

constexpr int MAXIMUM_THRESHOLD = 8;
std::atomic<int> recordingThreshold{0};

MachinePath logPath(const char* name) {
    return phonePath("/VelorDir/application/LogFiles/") + name;
}

int black_box_level(LogLevel level) {
    constexpr LMM_Priority PRIORITIES[] = {LMM_PRIO_CRITICAL, LMM_PRIO_CRITICAL, LMM_PRIO_CRITICAL, LMM_PRIO_ERR,
                                           LMM_PRIO_WARN,     LMM_PRIO_INFO,     LMM_PRIO_DEBUG,    LMM_PRIO_TRACE};
    return rowFor(PRIORITIES, level);
}

void printText(LogLevel level, std::string_view text) {
    LMM_Log(LMM_LOGTXT_ID, black_box_level(level), "%.*s", static_cast<int>(text.size()), text.data());
}

void postText(LogLevel level, std::string_view text, int number, ReportKind log) {
    if (passesThreshold(level, recordingThreshold))
        postToMaintenance(log, {.level = level, .argument = number, .text = reportText(text)});
}

std::string recordOf(const MaintReportMsg& message) {
    std::string record = formatDisplayTime() + ":" + message.task + ":" + message.text;
    if (message.argument != 0)
        record += " " + std::to_string(message.argument);
    return record;
}

}  // namespace

void BlackBoxLog(LogLevel level, std::string_view text, int number) {
    printText(level, text);
    if (!text.empty())
        postText(level, text, number, BLACK_BOX_TEXT);
}

void BlackBoxStartupLog(LogLevel level, std::string_view text, int number) {
    printText(level, text);
    postText(level, text, number, STARTUP_TEXT);
}

CBlackBox& CBlackBox::getInstance() {
    static NeverDestroyed<CBlackBox> blackBox;
    return *blackBox;
}

CBlackBox::CBlackBox() : m_recent(logPath("logevt")), m_reset(logPath("logrst")), m_startup(logPath("logstartup")) {
    std::error_code error;
    std::filesystem::create_directories(logPath(""), error);
    std::filesystem::remove(logPath("logrst"), error);
    if (std::filesystem::exists(logPath("logevt"), error)) {
        std::filesystem::rename(logPath("logevt"), logPath("logrst"), error);
        if (error)
            printLine("ERROR: Unable to keep the last run's log: %s", error.message().c_str());
        m_reset.load();
    }
    m_recent.clear();
    if (!m_startup.load())
        m_startup.clear();
}

int CBlackBox::SetThreshold(int threshold) {
    if (threshold < 0 || threshold > MAXIMUM_THRESHOLD)
        return -1;
    return recordingThreshold = threshold;
}

int CBlackBox::GetThreshold() {
    return recordingThreshold;
}

void CBlackBox::WriteRecentRecord(const MaintReportMsg& message) {
    m_recent.append(recordOf(message));
}

void CBlackBox::WriteStartupRecord(const MaintReportMsg& message) {
    m_startup.append(recordOf(message));
}
