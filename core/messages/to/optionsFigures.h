// Messages to "tOptionsApp" with the figures that its network screens show. Delays are in milliseconds.
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// Sent after each change.
struct CallQualityMsg {
    std::string codec = "--";
    int lossPercent = 0;
    int packetsLost = 0;  // since the present stream has begun
    int packetizationDelay = 0;
    int oneWayDelay = 0;
    int jitterBufferDelay = 0;
    std::string networkQuality = "UNKNOWN";  // or "Very Poor" to "Very Good"
    int rating = 0;                          // 1 to 6, the best; 0: unknown. It also counts codec and packet length
    int lowestGoodRating = 1;                // below it the top line shows a bad connection
    bool showsWideband = true;               // the top line marks a wideband call
};
inline constexpr MessageKind<CallQualityMsg> CALL_QUALITY{mtSTATDATA, stCALLQUALITY};

// Sent when a test of the network begins, with zeros, and then every two seconds.
struct QualityTestMsg {
    int sent = 0;
    int received = 0;
    int lossPercent = 0;
    int longestLossBurst = 0;
    int lost = 0;
    int averageDelay = 0;  // there and back, like the next one
    int longestDelay = 0;
    int latePercent = 0;
    int jitter = 0;  // always 0: the test does not measure it
    bool operator==(const QualityTestMsg&) const = default;
};
inline constexpr MessageKind<QualityTestMsg> QUALITY_TEST_FIGURES{mtSTATDATA, stQUALITYTEST};
