// Messages to "tOptionsApp" with the statistics on its network screens. Delays are in milliseconds.
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// Sent whenever a value may have changed. After a call, `codec` and `packetizationDelay` keep their values, and the
// others are those of a perfect connection.
struct CallQualityMsg {
    std::string codec = "--";  // such as "G711"
    int lossPercent = 0;       // between the last two RTCP reports
    int packetsLost = 0;       // since the current stream began
    int packetizationDelay = 0;
    int oneWayDelay = 0;
    int jitterBufferDelay = 0;
    std::string networkQuality = "UNKNOWN";  // "Very Poor" to "Very Good", from losses, delays and codec
    int rating = 0;                          // 1 (worst) to 6, from losses and delays only; 0: no call yet
    int lowestGoodRating = 1;                // below this rating, the top line shows a bad connection
    bool showsWideband = true;               // a setting: whether the top line marks wideband calls
};
inline constexpr MessageKind<CallQualityMsg> CALL_QUALITY{mtSTATDATA, stCALLQUALITY};

// Sent every two seconds during a network test. All values are 0 when the test starts and when it ends.
struct QualityTestMsg {
    int sent = 0;
    int received = 0;
    // The share of `sent` that was lost. When no replies arrive any more, all packets without one are counted as lost.
    int lossPercent = 0;
    int longestLossBurst = 0;
    int lost = 0;          // between the first and the last packet that came back
    int averageDelay = 0;  // round trip
    int longestDelay = 0;  // round trip
    int latePercent = 0;   // of the packets that came back, those that took more than 400 ms
    int jitter = 0;        // always 0: the test does not measure it
    bool operator==(const QualityTestMsg&) const = default;
};
inline constexpr MessageKind<QualityTestMsg> QUALITY_TEST_STATISTICS{mtSTATDATA, stQUALITYTEST};
