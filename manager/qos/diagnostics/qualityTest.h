// The network quality test, which a user starts from a menu. It sends fifty packets a second to a server that returns
// them (the setting QTESTRESPONDER), until it is stopped. Every two seconds it tells "tOptionsApp" what has come back.
// If the server's name is unknown, the test soon ends by itself.
#pragma once

#include <array>
#include <chrono>
#include <cstdint>

#include "core/messages/to/optionsFigures.h"

// Only "tOptionsApp" may call these, and without a lock: they may wait for the task of the test.
bool QTest_start();  // true also when it runs already. False: its task cannot be started
void QTest_stop();
bool QTest_isRunning();

// The figures of one test: how many packets were lost, and how late the others came back.
class EchoCounter {
public:
    uint32_t countSent() { return ++m_figures.sent; }                    // answers the sequence number for the packet
    void countEcho(uint32_t sequence, std::chrono::milliseconds delay);  // `delay`: there and back
    QualityTestMsg figures() const;

private:
    QualityTestMsg m_figures;
    uint32_t m_lastSequence = 0;
    std::array<uint32_t, 1024> m_heard{};  // the sequence numbers of the last echoes, to tell a repeated one
    int64_t m_delays = 0;                  // the sum of all delays, in milliseconds
    int64_t m_late = 0;                    // how many packets took more than 400 ms
};
