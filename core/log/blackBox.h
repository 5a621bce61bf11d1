// The black box: three small logs on the flash. They still tell after a restart what has happened before it.
//
// Do not write into it yourself: the functions of eventLog.h do, through BlackBoxLog and BlackBoxStartupLog.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/log/circularLogFile.h"
#include "core/messages/to/maintenance.h"

// These print the text on the console, and send it to the task "tMoam", which writes it into the recent log or the
// startup log. A number other than 0 is added there at the end of the text.
void BlackBoxLog(LogLevel level, std::string_view text, int number);
void BlackBoxStartupLog(LogLevel level, std::string_view text, int number);

class CBlackBox {
public:
    // The first call, at the start of the phone, makes the recent log of the last run the reset log.
    static CBlackBox& getInstance();

    // Texts with a level below the threshold are recorded: 0 records nothing, 8 everything (logLevel.h). Until
    // "tMoam" has set it, nothing is recorded.
    // SetThreshold returns the threshold. -1: it is not from 0 to 8, and the old one stays.
    static int SetThreshold(int threshold);
    static int GetThreshold();

    // "tMoam" calls these for the messages that it gets.
    void WriteRecentRecord(const MaintReportMsg& message);
    void WriteStartupRecord(const MaintReportMsg& message);

    // The recent log has the events since the last start, the reset log those of the run before it, and the startup log
    // the most important events of all starts. Each is a ring of CircularLogFile::CAPACITY slots, numbered from 1.
    // First and Last are the slots of the oldest and the newest text; both are 1 while a log is empty. `index` is the
    // slot minus 1.
    int GetRecentCount() const { return m_recent.count(); }
    int GetRecentFirst() const { return m_recent.first(); }
    int GetRecentLast() const { return m_recent.last(); }
    std::optional<std::string> ReadRecentRecord(int index) const { return m_recent.read(index); }
    int GetResetCount() const { return m_reset.count(); }
    int GetResetFirst() const { return m_reset.first(); }
    int GetResetLast() const { return m_reset.last(); }
    std::optional<std::string> ReadResetRecord(int index) const { return m_reset.read(index); }
    int GetStartupCount() const { return m_startup.count(); }
    int GetStartupFirst() const { return m_startup.first(); }
    int GetStartupLast() const { return m_startup.last(); }
    std::optional<std::string> ReadStartupRecord(int index) const { return m_startup.read(index); }

private:
    CBlackBox();

    CircularLogFile m_recent;
    CircularLogFile m_reset;
    CircularLogFile m_startup;
};
