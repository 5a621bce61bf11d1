// The quality of the present call in figures, and that of the quality test, which sends packets to a test server. The
// top line has a sign for the quality of the call.
#pragma once

#include <atomic>

#include "application/uimgr/services/pages/menuPage.h"
#include "core/messages/taskMessage.h"
#include "core/messages/to/optionsFigures.h"
#include "core/messages/to/topLine.h"

class CNetworkQuality {
public:
    // For SNMP: the rating of the present call, from 1 (worst) to 6. After a call it is 6. 0: there was no rating yet.
    static int currentLevel() { return lastLevel; }

    // Call it for every message. Takes new figures, updates the sign in the top line, and ends the test when a call
    // rings or the phone goes off hook. True: the message has figures. rows() may have changed in either case.
    bool handle(const TaskMessage& message);
    // The figures of the test from beginTest() to endTest(), otherwise those of the call.
    std::vector<MenuRow> rows() const { return m_showsTest ? testRows() : callRows(); }

    // True: the settings name a test server, no test runs, and the phone is not in use.
    bool mayBeginTest() const;
    void beginTest();
    void endTest();  // call it when the page closes. Does nothing without a test

private:
    std::vector<MenuRow> callRows() const;
    std::vector<MenuRow> testRows() const;
    void updateQualityIndicator();

    static inline std::atomic<int> lastLevel{0};

    CallQualityMsg m_call;
    QualityTestMsg m_test;
    bool m_showsTest = false;                         // rows() has the figures of the test
    LineQuality m_indicated = LineQuality::ordinary;  // the sign in the top line
};
