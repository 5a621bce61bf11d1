// The black box: three small logs in flash, which survive a restart.
//
// Do not write to it directly: the functions in eventLog.h do, through BlackBoxLog and BlackBoxStartupLog.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/log/circularLogFile.h"
#include "core/messages/to/maintenance.h"
#include "platform/lifetime/neverDestroyed.h"

// Print the text on the console, and send it to the task "tMoam", which writes it to the recent log or the startup log
// and appends the number there unless it is 0.
void BlackBoxLog(LogLevel level, std::string_view text, int number);
void BlackBoxStartupLog(LogLevel level, std::string_view text, int number);

class CBlackBox {
public:
    // The first call, at startup, turns the recent log of the previous run into the reset log.
    static CBlackBox& getInstance();

    // Levels below the threshold are recorded: 0 records nothing, 8 everything (logLevel.h). Until "tMoam" has set it,
    // nothing is recorded. SetThreshold returns the threshold, or -1 for an invalid one, which it ignores.
    static int SetThreshold(int threshold);
    static int GetThreshold();

    // Called by "tMoam" for the messages that it receives.
    void WriteRecentRecord(const MaintReportMsg& message);
    void WriteStartupRecord(const MaintReportMsg& message);

    // The recent log has the events since the last start, the reset log those of the previous run, and the startup log
    // the most important events of all starts. Each is a ring buffer with slots 1 to CircularLogFile::CAPACITY. First
    // and Last are the slots of the oldest and the newest text, and both are 1 if the log is empty. `index` is the slot
    // minus 1.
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
    friend class NeverDestroyed<CBlackBox>;
    CBlackBox();

    CircularLogFile m_recent;
    CircularLogFile m_reset;
    CircularLogFile m_startup;
};
