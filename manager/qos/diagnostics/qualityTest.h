// The network quality test, which a user starts from a menu. It sends fifty packets a second to a server that returns
// them (the setting QTESTRESPONDER), until it is stopped. Every two seconds it sends the results to "tOptionsApp". If
// the server's name cannot be resolved, the test soon ends automatically.
#pragma once

#include <array>
#include <chrono>
#include <cstdint>

#include "core/messages/to/optionsStatistics.h"

// Only for "tOptionsApp". Do not call these with a mutex locked: they may block until the task of the test has ended.
// Returns true if the test is already running, and false if its task cannot be started.
bool QTest_start();
void QTest_stop();
bool QTest_isRunning();

// The statistics of one test: how many packets were lost, and how long the others took.
class EchoCounter {
public:
    uint32_t countSent() { return ++m_statistics.sent; }                 // returns the sequence number for the packet
    void countEcho(uint32_t sequence, std::chrono::milliseconds delay);  // `delay`: round trip
    QualityTestMsg statistics() const;

private:
    QualityTestMsg m_statistics;
    uint32_t m_lastSequence = 0;
    std::array<uint32_t, 1024> m_recentEchoes{};  // the sequence numbers of the last echoes, to detect duplicates
    int64_t m_totalDelay = 0;                     // the sum of all delays, in milliseconds
    int64_t m_latePackets = 0;                    // the number of packets that took more than 400 ms
};
