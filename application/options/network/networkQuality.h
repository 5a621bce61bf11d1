// The statistics of the current call and of the quality test, which sends packets to a test server. The top line has an
// indicator for the quality of the call.
#pragma once

#include <atomic>

#include "application/uimgr/services/pages/menuPage.h"
#include "core/messages/taskMessage.h"
#include "core/messages/to/optionsStatistics.h"
#include "core/messages/to/topLine.h"

class CNetworkQuality {
public:
    // For SNMP: returns the rating of the current call, from 1 (worst) to 6, or 6 after a call, or 0 before the first
    // one.
    static int currentLevel() { return lastLevel; }

    // Call for every message. Stores new statistics, updates the indicator in the top line, and ends the test when a
    // call rings or the phone goes off hook. Returns true if the message has statistics. rows() may have changed in
    // either case.
    bool handle(const TaskMessage& message);
    // Returns the statistics of the test from beginTest() to endTest(), and otherwise those of the call.
    std::vector<MenuRow> rows() const { return m_showsTest ? testRows() : callRows(); }

    // Returns true if the settings name a test server, no test is running, and the phone is not in use.
    bool mayBeginTest() const;
    void beginTest();
    void endTest();  // call when the page closes; does nothing without a test

private:
    std::vector<MenuRow> callRows() const;
    std::vector<MenuRow> testRows() const;
    void updateQualityIndicator();

    static inline std::atomic<int> lastLevel{0};

    CallQualityMsg m_call;
    QualityTestMsg m_test;
    bool m_showsTest = false;                            // rows() returns the statistics of the test
    LineQuality m_shownQuality = LineQuality::ordinary;  // as shown in the top line
};
