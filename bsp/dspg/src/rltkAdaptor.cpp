#include "bsp/dspg/src/rltkAdaptor.h"

#include <mutex>
#include <utility>

#include "platform/board/board.h"
#include "platform/console/console.h"
#include "platform/host/host.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/network/link.h"

namespace {

bool isPort(int port) {
    return port == PC_PORT || port == NETWORK_PORT;
}

int modeOf(const LinkState& link) {
    if (!link.up)
        return LINK_NONE;
    if (link.speed >= 1000)
        return LINK_1000_FULL;
    if (link.speed == 100)
        return link.fullDuplex ? LINK_100_FULL : LINK_100_HALF;
    if (link.speed == 10)
        return link.fullDuplex ? LINK_10_FULL : LINK_10_HALF;
    return LINK_AUTOMATIC;
}

}  // namespace

CRltkAdaptor* CRltkAdaptor::instance() {
    static NeverDestroyed<CRltkAdaptor> adaptor;
    return &*adaptor;
}

int CRltkAdaptor::switchGetLinkMode(int port, int& mode) {
    mode = LINK_UNKNOWN;
    if (!isPort(port))
        return -1;
    mode = modeOf(port == NETWORK_PORT ? linkState(host().interface()) : LinkState{.up = computerHasLink()});
    return 0;
}

int CRltkAdaptor::switchGetLinkStatus(int port, int& status) {
    int mode;
    const int result = switchGetLinkMode(port, mode);
    status = result == 0 && mode != LINK_NONE ? LINK_UP : LINK_DOWN;
    return result;
}

int CRltkAdaptor::switchSetLinkMode(int port, int mode) {
    if (!isPort(port) || mode < LINK_NONE || mode > LINK_1000_FULL)
        return -1;
    if (port == PC_PORT)
        return 0;
    if (mode == LINK_NONE)
        return -1;
    constexpr int SPEEDS[] = {0, 0, 10, 10, 100, 100, 1000};
    static_assert(std::size(SPEEDS) == LINK_1000_FULL + 1);
    const bool fullDuplex = mode == LINK_10_FULL || mode == LINK_100_FULL || mode == LINK_1000_FULL;
    return setLinkSpeed(host().interface(), SPEEDS[mode], fullDuplex) ? 0 : -1;
}

int CRltkAdaptor::switchSetPortMirror(int from, int to, bool on) {
    if (!isPort(from) || !isPort(to) || from == to) {
        printLine("Failed to set port mirror");
        return -1;
    }
    std::lock_guard lock(m_mutex);
    m_mirror = {from, to, on};
    return 0;
}

int CRltkAdaptor::switchGetPortMirror(int& from, int& to, bool& on) {
    std::lock_guard lock(m_mutex);
    from = m_mirror.from;
    to = m_mirror.to;
    on = m_mirror.on;
    return 0;
}

int CRltkAdaptor::switchSeparateVlans(const VlanSeparation& separation) {
    std::lock_guard lock(m_mutex);
    if (std::exchange(m_separation, separation) == separation)
        return 0;
    if (separation.on)
        printLine("The PC port is in VLAN %d with priority %d, and kept out of VLAN %d", separation.computersVlan,
                  separation.computersPriority, separation.phonesVlan);
    else
        printLine("The PC port is in every VLAN");
    return 0;
}

int CRltkAdaptor::ClearARLTable(int port) {
    return isPort(port) ? 0 : -1;
}
