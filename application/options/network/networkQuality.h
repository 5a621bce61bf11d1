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
    // The rating of the last call, from 1 to 6, which is the best; 0: there has been no call. Any task may call.
    static int currentLevel() { return lastLevel; }

    // Takes new figures. Call it for every message, since the sign must go at the end of a call, when no more figures
    // come. False: the message has no figures.
    bool take(const TaskMessage& message);
    // The figures of the test while it runs, else those of the call.
    std::vector<MenuRow> rows() const { return m_showsTest ? testRows() : callRows(); }

    bool mayBeginTest() const;  // true: there is a test server, no test runs, and the phone makes no sound
    void beginTest();
    void endTest();  // does nothing if no test runs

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
