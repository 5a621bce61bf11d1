#include "manager/config/link/dot1x/passThrough.h"

#include <unistd.h>

#include <mutex>

#include "bsp/dspg/src/rltkAdaptor.h"
#include "manager/data/setting.h"
#include "platform/host/host.h"
#include "platform/tasks/mutex.h"

namespace {

Mutex mutex;
EapolRules rules;
MacAddress attachedComputer{};

void changeRule(bool EapolRules::*rule, bool value) {
    std::lock_guard lock(mutex);
    rules.*rule = value;
    CRltkAdaptor::instance()->switchSetEapolRules(rules);
}

}  // namespace

int getDot1xMode() {
    return setting<eDATA_DOT1X>();
}

void ApplyCurrentDot1xMode(int mode) {
    changeRule(&EapolRules::passThrough, mode != DOT1X_NO_PASS_THROUGH);
}

void ApplyCurrentDot1xStatMode(int mode) {
    constexpr int UNICAST_AND_MULTICAST = 2;
    changeRule(&EapolRules::receivesGroupAddress, mode == UNICAST_AND_MULTICAST);
}

void SetDot1xAttachedMacAddr(const MacAddress& computer) {
    std::lock_guard lock(mutex);
    attachedComputer = computer;
}

MacAddress getDot1xAttachedMacAddr() {
    std::lock_guard lock(mutex);
    return attachedComputer;
}

void clearDot1xAttachedMacAddr() {
    SetDot1xAttachedMacAddr({});
}

bool sendProxyLogoff(const MacAddress& computer) {
    constexpr MacAddress SWITCH_PORT{0x01, 0x80, 0xc2, 0x00, 0x00, 0x03};
    constexpr uint8_t VERSION = 1, LOGOFF = 2;
    const Descriptor socket = openLinkSocket(host().interface(), EtherType::Eapol, SWITCH_PORT);
    const auto frame = linkFrame(SWITCH_PORT, computer, EtherType::Eapol, std::array<uint8_t, 4>{VERSION, LOGOFF});
    return socket && write(socket.get(), frame.data(), frame.size()) == static_cast<ssize_t>(frame.size());
}
