/*
 * Chooses a random even port from the configured range and keeps it in `lastRtpPort` for later
 * calls. The settings are read again on each call, so a changed range takes effect with the next
 * one.
 */
#include "manager/ras/media/rtpPort.h"

#include <atomic>
#include <random>

#include "manager/data/setting.h"
#include "manager/ras/transport/localAddresses.h"
#include "platform/console/console.h"

namespace {

constexpr int FIRST_RAS_PORT = LocalAddresses::FIRST_RAS_PORT;

struct PortRange {
    int low, high;

    bool contains(int port) const { return port >= low && port <= high; }
    // The range must contain an even port other than FIRST_RAS_PORT, or the loop in
    // randomEvenPort() could not end. For example, 5 to 5 gives 3 <= 2 and fails.
    bool isUsable() const {
        const bool onlyRas = low >= FIRST_RAS_PORT - 1 && high <= FIRST_RAS_PORT + 1;
        return low > 1 && (low + 1) / 2 <= high / 2 && !onlyRas;
    }
};

constexpr PortRange DEFAULT_RANGE{4000, 10000};

std::atomic<uint16_t> lastRtpPort{0};

PortRange usableRange() {
    const PortRange range{setting<eDATA_NVLOWRTPPORT>(), setting<eDATA_NVHIGHRTPPORT>()};
    if (range.isUsable())
        return range;
    setSetting<eDATA_NVLOWRTPPORT>(DEFAULT_RANGE.low);
    setSetting<eDATA_NVHIGHRTPPORT>(DEFAULT_RANGE.high);
    return DEFAULT_RANGE;
}

uint16_t randomEvenPort(const PortRange& range) {
    std::random_device random;
    // Drawing halves yields only even ports: 4001 to 4005 gives halves 2001 to 2002, hence port
    // 4002 or 4004.
    std::uniform_int_distribution half((range.low + 1) / 2, range.high / 2);
    int port;
    do
        port = 2 * half(random);
    while (port == FIRST_RAS_PORT);
    return port;
}

}  // namespace

uint16_t pickRtpPort() {
    const PortRange range = usableRange();
    printLine("LowRTPport = %d, HighRTPport = %d", range.low, range.high);
    // The initial 0 lies outside every usable range, so the first call draws a port.
    if (!range.contains(lastRtpPort))
        lastRtpPort = randomEvenPort(range);
    return lastRtpPort;
}
