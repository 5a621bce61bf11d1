// The figures of the call's quality and of the quality test, and the sign of the top line that follows them.
#pragma once

#include <atomic>

#include "application/uimgr/services/pages/menuPage.h"
#include "core/messages/taskMessage.h"
#include "core/messages/to/optionsFigures.h"
#include "core/messages/to/topLine.h"

class CNetworkQuality {
public:
    static int currentLevel() { return lastLevel; }  // for any task: 1 to 6, the best; 0 before any call

    bool take(const TaskMessage& message);
    std::vector<MenuRow> rows() const { return m_showsTest ? testRows() : callRows(); }

    bool mayBeginTest() const;  // there is a responder, and nothing sounds
    void beginTest();
    void endTest();

private:
    std::vector<MenuRow> callRows() const;
    std::vector<MenuRow> testRows() const;
    void updateQualityIndicator();

    static inline std::atomic<int> lastLevel{0};

    CallQualityMsg m_call;
    QualityTestMsg m_test;
    bool m_showsTest = false;
    LineQuality m_indicated = LineQuality::ordinary;
};
