// Messages to "tOptionsApp" with the figures that its network screens show. Delays are milliseconds.
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// After every change.
struct CallQualityMsg {
    std::string codec = "--";
    int lossPercent = 0;
    int packetsLost = 0;  // of the present stream
    int packetizationDelay = 0;
    int oneWayDelay = 0;
    int jitterBufferDelay = 0;
    std::string networkQuality = "UNKNOWN";
    int rating = 0;             // 1 to 6, the best; 0: not known
    int lowestGoodRating = 1;   // QLEVEL_MIN
    bool showsWideband = true;  // WBCSTAT
};
inline constexpr MessageKind<CallQualityMsg> CALL_QUALITY{mtSTATDATA, stCALLQUALITY};

// Every two seconds while the quality test runs.
struct QualityTestMsg {
    int sent = 0;
    int received = 0;
    int lossPercent = 0;
    int longestLossBurst = 0;
    int lost = 0;
    int averageDelay = 0;
    int longestDelay = 0;
    int latePercent = 0;
    int jitter = 0;  // is not measured
    bool operator==(const QualityTestMsg&) const = default;
};
inline constexpr MessageKind<QualityTestMsg> QUALITY_TEST_FIGURES{mtSTATDATA, stQUALITYTEST};
