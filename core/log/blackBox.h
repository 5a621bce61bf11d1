// The black box: three small logs on flash, so that what happened before the last restart can still be read after it.
//
// The event log writes through the two functions below. They only hand the text over; the maintenance task writes it.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/log/ringLogFile.h"
#include "core/messages/to/maintenance.h"

// A number other than 0 is appended to the text.
void BlackBoxLog(LogLevel level, std::string_view text, int number);
void BlackBoxStartupLog(LogLevel level, std::string_view text, int number);

class CBlackBox {
public:
    // The first call, at start, turns the recent log of the last run into the reset log.
    static CBlackBox& getInstance();

    // Texts whose level is below the threshold (0 to 8) are recorded; -1 for any other threshold.
    static int SetThreshold(int threshold);
    static int GetThreshold();

    // What the maintenance task received.
    void WriteRecentRecord(const MaintReportMsg& message);
    void WriteStartupRecord(const MaintReportMsg& message);

    // The recent log holds the events of this run, the reset log those of the last one, the startup log those of all
    // starts.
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

    RingLogFile m_recent;
    RingLogFile m_reset;
    RingLogFile m_startup;
};
