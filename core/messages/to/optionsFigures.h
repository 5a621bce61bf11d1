// Messages to "tOptionsApp" with the figures that its network screens show. Delays are in milliseconds.
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// Sent whenever a figure may have changed. After a call, `codec` and `packetizationDelay` stay, and the others are as
// on a faultless line.
struct CallQualityMsg {
    std::string codec = "--";  // such as "G711"
    int lossPercent = 0;       // between the last two RTCP reports
    int packetsLost = 0;       // since the present stream has begun
    int packetizationDelay = 0;
    int oneWayDelay = 0;
    int jitterBufferDelay = 0;
    std::string networkQuality = "UNKNOWN";  // "Very Poor" to "Very Good", by losses, delays and codec
    int rating = 0;                          // 1 (worst) to 6, by losses and delays alone; 0: no call yet
    int lowestGoodRating = 1;                // below it the top line shows a bad connection
    bool showsWideband = true;               // a setting: the top line is to mark wideband calls
};
inline constexpr MessageKind<CallQualityMsg> CALL_QUALITY{mtSTATDATA, stCALLQUALITY};

// Sent every two seconds while a test of the network runs. Zeros say that it begins or ends.
struct QualityTestMsg {
    int sent = 0;
    int received = 0;
    // How many packets of `sent` are lost. If no packet comes back any more, the packets sent since then count, too.
    int lossPercent = 0;
    int longestLossBurst = 0;
    int lost = 0;          // between the first and the last packet that came back
    int averageDelay = 0;  // there and back
    int longestDelay = 0;  // there and back
    int latePercent = 0;   // of the packets that came back: those that took more than 400 ms
    int jitter = 0;        // always 0: the test does not measure it
    bool operator==(const QualityTestMsg&) const = default;
};
inline constexpr MessageKind<QualityTestMsg> QUALITY_TEST_FIGURES{mtSTATDATA, stQUALITYTEST};
