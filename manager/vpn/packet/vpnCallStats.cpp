/*
 * Collects the measurements of one call, and logs a summary with the IPsec counters since its
 * start. The state is a single optional call, guarded by the mutex. It is only filled if the
 * tunnel is up when vpn_call_stats_start() runs; otherwise measurements are ignored and nothing is
 * logged.
 */
#include "manager/vpn/packet/vpnCallStats.h"

#include <algorithm>
#include <mutex>
#include <optional>

#include "manager/data/setting.h"
#include "manager/vpn/log/vpnLog.h"
#include "manager/vpn/packet/ipsecCounters.h"
#include "platform/tasks/deadline.h"
#include "platform/tasks/mutex.h"

namespace {

struct Statistic {
    void add(int value) {
        sum += value;
        count++;
        maximum = std::max(maximum, value);
    }
    int average() const { return count == 0 ? 0 : sum / count; }

    int sum = 0, count = 0, maximum = 0;
};

struct Call {
    const Deadline::Clock::time_point began = Deadline::Clock::now();
    const IpsecStats before = ipsec_get_stats();
    CallQualityMsg last;
    Statistic roundTrip, jitter;
    int lostInPreviousStreams = 0;
};

Mutex mutex;
std::optional<Call> call;

}  // namespace

void vpn_call_stats_start() {
    const std::lock_guard lock(mutex);
    // A second start during a call keeps the first one's time and counters.
    if (!call && setting<eDATA_VPNACTIVE>())
        call.emplace();
}

void vpn_set_call_codec(const CallQualityMsg& measurement) {
    const std::lock_guard lock(mutex);
    if (!call)
        return;
    // A count that falls reveals a new stream, whose losses start again. After the counts 3, 5, 1
    // and 2, the 5 is kept here, and the total is 5 + 2 = 7.
    if (measurement.packetsLost < call->last.packetsLost)
        call->lostInPreviousStreams += call->last.packetsLost;
    call->last = measurement;
    call->roundTrip.add(2 * measurement.oneWayDelay);
    call->jitter.add(measurement.jitterBufferDelay);
}

void CallEnded() {
    constexpr auto MIN_TIME = 10s;
    std::optional<Call> ended;
    {
        const std::lock_guard lock(mutex);
        // The const members of Call rule out an assignment, so the copy is constructed in place.
        if (call)
            ended.emplace(*call);
        call.reset();
    }
    const auto seconds = ended ? std::chrono::floor<std::chrono::seconds>(Deadline::Clock::now() - ended->began) : 0s;
    // These are whole seconds: 10.9 s count as 10 and are not logged.
    if (seconds <= MIN_TIME)
        return;
    vpnInformation(
        "<CallQuality> Duration %d Secs, Codec:%s(%d ms), Packets Lost:%d, RTT Avg:%d ms Max:%d ms, "
        "Jitter Avg:%d ms Max:%d ms %s",
        static_cast<int>(seconds.count()), ended->last.codec.c_str(), ended->last.packetizationDelay,
        ended->lostInPreviousStreams + ended->last.packetsLost, ended->roundTrip.average(), ended->roundTrip.maximum,
        ended->jitter.average(), ended->jitter.maximum,
        ipsec_format_stats(ipsec_get_stats().since(ended->before), "<IPsec> ").c_str());
}

bool vpnCallIsUp() {
    const std::lock_guard lock(mutex);
    return call.has_value();
}
