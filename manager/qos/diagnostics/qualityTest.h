// The network quality test: fifty packets a second to the echo port of QTESTRESPONDER, until it is stopped. What comes
// back is told to the options application every two seconds.
#pragma once

#include <chrono>
#include <cstdint>

#include "core/messages/to/optionsFigures.h"

// For the options application, which holds no lock meanwhile.
bool QTest_start();  // true also when it runs already
void QTest_stop();
bool QTest_isRunning();

class EchoCounter {
public:
    uint32_t countSent() { return ++m_figures.sent; }  // its sequence number
    void countEcho(uint32_t sequence, std::chrono::milliseconds delay);
    QualityTestMsg figures() const;

private:
    QualityTestMsg m_figures;
    uint32_t m_lastSequence = 0;
    int64_t m_delays = 0, m_late = 0;
};
